// The whole Roman world. The tutorial plays here and knows these by name: ROMA, NOVARIA, AQVILEIA, MASSILIA and the
// provinces ITALIA, GALLIA and HISPANIA. Northern cities lie a little farther apart than on earth, so that
// their names and prices do not run together.
export default {
  view: {center: [15.5, 41.6], scale: 69},
  provinces: {
    ITALIA: {
      sign: [-2.9, 12.8],
      cities: {
        ROMA: ['Capital', 12.48, 41.89],
        NOVARIA: ['B', 8.62, 45.45],
        AQVILEIA: ['B', 13.37, 45.77],
        SYRACVSAE: ['A', 15.28, 37.06],
      },
      land: [[16.5, 40.5], [9, 40], [9, 42], [12.9, 37.8]],
    },
    GALLIA: {
      cities: {
        MASSILIA: ['D', 5.37, 43.3],
        BVRDIGALA: ['D', -0.58, 44.84],
        LVTETIA: ['B', 2.35, 46.7],
      },
      land: [[-2.5, 48], [1, 49.3], [3.5, 51]],
    },
    HISPANIA: {
      cities: {
        TARRACO: ['C', 1.25, 41.12],
        GADES: ['C', -6.29, 36.53],
        OLISIPO: ['D', -9.14, 38.71],
      },
      land: [[-6, 42.5], [-3, 40], [-2, 38.5], [-5.6, 36.15]],
    },
    BRITANNIA: {
      cities: {
        LONDINIVM: ['C', -2, 51.5],
        EBVRACVM: ['C', -2.6, 54],
      },
    },
    GERMANIA: {
      cities: {
        MOGONTIACVM: ['A', 8.8, 50],
        'CASTRA REGINA': ['A', 13.6, 49.02],
      },
    },
    ILLYRICVM: {
      cities: {
        SALONAE: ['A', 17.3, 43.54],
        SIRMIVM: ['A', 20.2, 44.97],
      },
    },
    THRACIA: {
      cities: {
        BYZANTIVM: ['C', 28.98, 41.01],
        TOMIS: ['C', 28.66, 44.17],
      },
    },
    GRAECIA: {
      sign: [7.6, 3.9],
      cities: {
        ATHENAE: ['B', 23.73, 37.98],
        THESSALONICA: ['B', 22.94, 40.64],
      },
    },
    ASIA: {
      cities: {
        EPHESVS: ['C', 27.34, 37.94],
        ANCYRA: ['C', 32.86, 39.94],
        TRAPEZVS: ['B', 39.72, 41],
      },
      land: [[29.7, 40.2], [31.4, 41]],
    },
    SYRIA: {
      cities: {
        ANTIOCHIA: ['B', 36.16, 36.2],
        HIEROSOLYMA: ['B', 35.23, 31.78],
      },
    },
    AEGYPTVS: {
      cities: {
        ALEXANDRIA: ['D', 29.9, 31.2],
        MEMPHIS: ['D', 31.25, 29.85],
      },
    },
    AFRICA: {
      cities: {
        CARTHAGO: ['C', 10.32, 36.85],
        'LEPTIS MAGNA': ['C', 14.29, 32.64],
        CAESAREA: ['A', 2.19, 36.61],
      },
      land: [[-5.6, 35.85], [-5.5, 34.3], [-2, 34.5], [20, 31]],
    },
  },
  lines: {
    land: `ROMA-NOVARIA ROMA-AQVILEIA NOVARIA-AQVILEIA NOVARIA-MASSILIA NOVARIA-MOGONTIACVM AQVILEIA-CASTRA_REGINA
      AQVILEIA-SALONAE AQVILEIA-SIRMIVM MASSILIA-BVRDIGALA MASSILIA-TARRACO MASSILIA-LVTETIA BVRDIGALA-LVTETIA
      BVRDIGALA-TARRACO TARRACO-OLISIPO TARRACO-GADES LVTETIA-MOGONTIACVM MOGONTIACVM-CASTRA_REGINA
      CASTRA_REGINA-SIRMIVM SALONAE-THESSALONICA SIRMIVM-THESSALONICA SIRMIVM-TOMIS THESSALONICA-ATHENAE
      THESSALONICA-BYZANTIVM BYZANTIVM-TOMIS BYZANTIVM-ANCYRA EPHESVS-ANCYRA ANCYRA-TRAPEZVS ANCYRA-ANTIOCHIA
      ANTIOCHIA-HIEROSOLYMA HIEROSOLYMA-MEMPHIS ALEXANDRIA-MEMPHIS CARTHAGO-CAESAREA CARTHAGO-LEPTIS_MAGNA`,
    sea: `ROMA-MASSILIA ROMA-SYRACVSAE ROMA-CARTHAGO MASSILIA-CAESAREA TARRACO-CAESAREA GADES-CAESAREA
      GADES-OLISIPO OLISIPO-BVRDIGALA BVRDIGALA-LONDINIVM LONDINIVM-LVTETIA LONDINIVM-EBVRACVM SYRACVSAE-CARTHAGO
      SYRACVSAE-LEPTIS_MAGNA SYRACVSAE-ATHENAE SALONAE-SYRACVSAE ATHENAE-EPHESVS ATHENAE-ALEXANDRIA
      BYZANTIVM-EPHESVS BYZANTIVM-TRAPEZVS TOMIS-TRAPEZVS EPHESVS-ANTIOCHIA ANTIOCHIA-ALEXANDRIA
      ALEXANDRIA-LEPTIS_MAGNA`,
  },
  starts: {ROMA: 3},
};
