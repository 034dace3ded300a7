// Waters inland and narrows, as longitudes and latitudes.

/** Lakes of antiquity: a width in kilometres and the line along their middle. */
export const lakes = {
  Lemanus: [10, 6.2, 46.25, 6.4, 46.43, 6.8, 46.42],
  Brigantinus: [10, 9.1, 47.7, 9.6, 47.52],
  Verbanus: [4, 8.6, 45.8, 8.75, 46.1],
  Larius: [3.5, 9.35, 45.85, 9.25, 46, 9.38, 46.17],
  Benacus: [7, 10.65, 45.5, 10.75, 45.7, 10.84, 45.87],
  Trasumenus: [10, 12.08, 43.13, 12.13, 43.14],
  Volsiniensis: [11, 11.92, 42.59, 11.94, 42.61],
  Fucinus: [11, 13.5, 42, 13.58, 41.98],
  Pelso: [8, 17.3, 46.73, 17.75, 46.88, 18.1, 47.02],
  Scodrensis: [11, 19.2, 42.28, 19.42, 42.08],
  Lychnitis: [13, 20.73, 41.15, 20.72, 40.97],
  Brygeis: [11, 21, 40.95, 21.02, 40.8],
  Copais: [10, 22.95, 38.45, 23.15, 38.47],
  Trichonis: [5, 21.45, 38.57, 21.65, 38.55],
  Ascania: [9, 29.4, 40.43, 29.65, 40.43],
  Apolloniatis: [9, 28.5, 40.16, 28.65, 40.15],
  Tatta: [28, 33.25, 38.95, 33.45, 38.65],
  Caralis: [16, 31.4, 37.85, 31.6, 37.65],
  Pusgusa: [11, 30.85, 38.15, 30.9, 37.9],
  Asphaltites: [15, 35.5, 31.7, 35.48, 31.35, 35.42, 31.1],
  Gennesaret: [9, 35.58, 32.87, 35.6, 32.75],
  Moeris: [11, 30.4, 29.45, 30.75, 29.48],
  Tritonis: [18, 8, 33.8, 8.9, 33.7],
};

/** Straits that every chart of antiquity shows, however narrow they are. */
export const straits = {
  'Fretum Gaditanum': [-6.3, 35.85, -5.6, 35.95, -5, 36.02],
  'Fretum Siculum': [15.5, 37.75, 15.62, 38.1, 15.68, 38.27, 15.75, 38.45],
  Taphros: [8.7, 41.33, 9.3, 41.31],
  Hellespontus: [25.95, 40, 26.25, 40.03, 26.4, 40.2, 26.72, 40.42, 27.1, 40.55],
  Bosporus: [28.95, 40.9, 29.02, 41.05, 29.08, 41.15, 29.17, 41.35],
  'Bosporus Cimmerius': [36.5, 44.95, 36.5, 45.2, 36.65, 45.5],
  Euripus: [23.3, 38.68, 23.58, 38.47, 23.7, 38.37, 24, 38.3],
};
