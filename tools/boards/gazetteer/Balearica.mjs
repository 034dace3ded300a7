// The western sea. Colonists start on two anchorages in open water, and land colonists cross it over their own ships.
export default {
  view: {center: [4.1, 40], scale: 18.8},
  size: [62, 44],
  passOver: true,
  provinces: {
    'BALEARIS MAIOR': {sign: [-4.8, 2.7], cities: {PALMA: ['A', 2.65, 39.57], POLLENTIA: ['A', 3.12, 39.85]}},
    'BALEARIS MINOR': {sign: [10.8, -1.9], cities: {IAMO: ['B', 3.84, 40], MAGO: ['B', 4.26, 39.89]}},
    // These cities lie a little farther apart than on earth, so that ships from Carthago Nova pass south of Ophiussa.
    PITYVSAE: {cities: {EBVSVS: ['A', 1.62, 39], OPHIVSSA: ['A', 1.3, 38.72]}},
    LACETANIA: {cities: {EMPORIAE: ['C', 3.12, 42.13], BARCINO: ['C', 2.18, 41.38], TARRACO: ['B', 1.25, 41.12]}},
    EDETANIA: {cities: {DERTOSA: ['D', 0.52, 40.81], SAGVNTVM: ['D', -0.28, 39.68]}},
    CONTESTANIA: {cities: {
      DIANIVM: ['C', 0.11, 38.84], LVCENTVM: ['C', -0.49, 38.35], 'CARTHAGO NOVA': ['B', -0.98, 37.6],
    }},
    NARBONENSIS: {cities: {NARBO: ['B', 3, 43.18], MASSILIA: ['B', 5.37, 43.3]}},
    SARDINIA: {cities: {TVRRIS: ['C', 8.4, 40.84], THARROS: ['C', 8.44, 39.87], CARALIS: ['D', 9.11, 39.22]}},
    MAVRETANIA: {cities: {CAESAREA: ['C', 2.19, 36.61], ICOSIVM: ['C', 3.06, 36.78], SALDAE: ['D', 5.08, 36.75]}},
  },
  lines: {
    land: `PALMA-POLLENTIA IAMO-MAGO EBVSVS-OPHIVSSA EMPORIAE-BARCINO BARCINO-TARRACO TARRACO-DERTOSA
      DERTOSA-SAGVNTVM SAGVNTVM-DIANIVM DIANIVM-LVCENTVM LVCENTVM-CARTHAGO_NOVA EMPORIAE-NARBO NARBO-MASSILIA
      TVRRIS-THARROS THARROS-CARALIS CAESAREA-ICOSIVM ICOSIVM-SALDAE`,
    sea: `TARRACO-SAGVNTVM PALMA-TARRACO PALMA-SAGVNTVM PALMA-EBVSVS POLLENTIA-BARCINO POLLENTIA-IAMO
      EBVSVS-DIANIVM OPHIVSSA-CARTHAGO_NOVA OPHIVSSA-CAESAREA PALMA-ICOSIVM MAGO-SALDAE MAGO-CARALIS
      MAGO-THARROS IAMO-MASSILIA IAMO-EMPORIAE MASSILIA-TVRRIS CARALIS-SALDAE CARTHAGO_NOVA-CAESAREA`,
  },
  seaStarts: {
    'MARE BALEARICVM': {at: [1, 40.3], lines: 'PALMA-TARRACO PALMA-SAGVNTVM TARRACO-SAGVNTVM'},
    'MARE SARDVM': {at: [6.4, 40.4], lines: 'MAGO-THARROS IAMO-MASSILIA MASSILIA-TVRRIS MAGO-CARALIS'},
  },
  starts: {'MARE BALEARICVM': 2, 'MARE SARDVM': 2},
};
