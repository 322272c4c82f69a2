"""The effects that only one stall has: one small function each, and the table that names them."""
import tones  # for tones.dice, which is replaced before every sound and so can't be imported by name
from effects import coin, stream, tune
from tones import *


# ------------------------------------------------------------ materials

def swell(sound, peak):
    """Rise from silence until `peak` seconds, then fall back to silence."""
    return curve(sound, (0, 0), (peak, 1), (len(sound) / RATE, 0))


def slap(low, high, seconds=0.07):
    """Something soft and flat lands."""
    return hiss(seconds, low, high) * np.exp(-6 * clock(seconds) / seconds)


def whoosh(seconds, first, last):
    """A band of noise that glides from one pitch to another."""
    bands = np.geomspace(first, last, 6)
    step = seconds / (len(bands) + 1)
    return mix(*((turn * step, 1, swell(hiss(2 * step, pitch * 0.7, pitch * 1.4, 3), step)) for turn, pitch in enumerate(bands)))


def crackle(seconds, per_second, low, high, size=0.003):
    """Dry snaps, most of them faint: leaves, paper, firewood. The end meets the start."""
    canvas = np.zeros(len(clock(seconds)))
    count = int(per_second * seconds)
    for turn in range(count):
        at = (turn + tones.dice.uniform(0, 1)) * seconds / count
        place(canvas, tick(low, high, size), at, tones.dice.uniform(0.35, 1) ** 3)
    return canvas


def waver(sound, depth, slowest, fastest):
    """Let the loudness wander, so many times a second. The end meets the start."""
    return sound * (1 + depth * hiss(len(sound) / RATE, slowest, fastest, 4))


def bamboo(pitch, seconds=0.2):
    """A knocked tube with one closed end: the air in it rings in odd partials, the wall clacks."""
    air = struck(pitch, [(1, 1, seconds), (3.02, 0.45, seconds * 0.55), (5.07, 0.2, seconds * 0.3)], seconds, 0.002)
    return mix((0, 1, air), (0, 0.4, wood(pitch * 4.3, 0.04, 0.9)))


def steel(pitch, seconds=0.15):
    """A thin blade or wire: far-flung partials, no body."""
    ring = struck(pitch, [(1, 1, seconds), (1.34, 0.6, seconds * 0.8), (2.76, 0.5, seconds * 0.5), (3.9, 0.25, seconds * 0.3)], seconds)
    return mix((0, 1, ring), (0, 0.6, tick(3000, 9000, 0.002)))


# ------------------------------------------------------------ snack, grill, burger

def snack_roll():
    """Three turns of the thin skin, each a little tighter, and a pat on the board."""
    turns = ((0.085 * turn, 0.7, swell(waver(hiss(0.1, low, low * 3), 0.7, 40, 90), 0.04)) for turn, low in enumerate((550, 750, 1000)))
    return mix(*turns, (0.28, 0.7, wood(330, 0.11, 0.3)), (0.28, 0.5, thud(200, 0.08)))


def grill_embers_loop():
    """Charcoal has no flame: a faint breath and fine, glassy ticks."""
    return round_off(0.13 * waver(hiss(4, 300, 1800), 0.5, 0.4, 1.5) + crackle(4, 26, 3000, 8000, 0.002)
                     + 0.6 * crackle(4, 4, 1200, 3500), 2)


def grill_bamboo():
    """The tube is full of rice, so it knocks dully: on the ground, then against the rail."""
    return mix((0, 1, bamboo(310, 0.15)), (0, 0.6, thud(160, 0.09)), (0.1, 0.7, bamboo(365, 0.14)),
               (0.03, 0.3, swell(crackle(0.28, 70, 2500, 7000), 0.05)))


def grill_fold():
    """Left flap, right flap, and the paper round the wrap."""
    return mix((0, 1, slap(450, 2000)), (0, 0.35, thud(240, 0.06)), (0.11, 0.9, slap(600, 2600)), (0.11, 0.3, thud(280, 0.06)),
               (0.17, 0.8, swell(crackle(0.16, 220, 2000, 7000), 0.05)))


def burger_slap():
    fat = curve(sizzle(0.38, 180, 3000, 9000), (0, 0), (0.03, 1), (0.12, 0.5), (0.38, 0))
    return round_off(mix((0, 1, slap(500, 3200, 0.06)), (0, 0.8, thud(190, 0.1, 0.5)), (0, 0.15, pot(280, 0.14)), (0.02, 0.35, fat)))


def burger_spatula():
    """The blade shoots under the patty, then taps the griddle twice."""
    return mix((0, 0.9, waver(whoosh(0.14, 2400, 5000), 0.6, 60, 160)), (0.14, 0.6, steel(1580, 0.1)), (0.14, 0.3, thud(260, 0.05)),
               (0.22, 0.45, steel(1620, 0.16)))


# ------------------------------------------------------------ noodles, sarawak, dimsum

def noodles_ladle():
    """The ladle touches the cauldron and tips its broth out in one gulp."""
    return mix((0, 0.4, pot(760, 0.16)), (0.05, 0.8, bubble(290, 0.12, 0.9)), (0.06, 1, swell(stream(0.34, 330, 950), 0.1)))


def noodles_bowl(pitch=930):
    """A deep bowl, lower than a plate, that rocks on its foot."""
    rocks = ((at, level, china(pitch + 30, 0.1)) for at, level in ((0.085, 0.35), (0.14, 0.22), (0.175, 0.12)))
    return mix((0, 1, china(pitch, 0.32)), (0, 0.9, thud(200, 0.08)), *rocks)


def sarawak_bamboo():
    """A wide green tube on brick, with broth that slops inside."""
    return mix((0, 1, bamboo(440, 0.26)), (0, 0.5, slap(1200, 4500, 0.04)), (0.1, 0.4, bubble(520, 0.09, 0.8)), (0.19, 0.28, bubble(690, 0.09, 0.8)))


def sarawak_fire_loop():
    """An open wood fire: quick flames and fat snaps."""
    return round_off(0.32 * waver(hiss(4, 130, 800), 0.8, 3, 10) + crackle(4, 7, 800, 3800, 0.007) + 0.45 * crackle(4, 30, 1800, 6000), 1.8)


def sarawak_mix():
    """A wooden spoon goes three times round a wet bowl."""
    def stir(pitch):
        return mix((0, 0.8, swell(waver(hiss(0.13, 700, 2600), 0.9, 25, 70), 0.05)), (0.01, 0.3, swell(bubbles(0.11, 70, 600, 1500, 0.025), 0.04)),
                   (0.085, 0.4, wood(pitch, 0.06)))
    return mix((0, 0.85, stir(560)), (0.13, 1, stir(630)), (0.26, 0.8, stir(540)))


def dimsum_lid():
    """Woven bamboo hardly rings: two light clacks, and the steam gets out."""
    return mix((0, 0.7, bamboo(680, 0.06)), (0.045, 0.55, bamboo(590, 0.08)), (0, 0.5, swell(crackle(0.08, 200, 1500, 5000), 0.02)),
               (0.06, 0.4, swell(hiss(0.32, 2200, 6000), 0.07)))


def dimsum_steam_loop():
    """Smooth breath without any spitting, over water that simmers far below."""
    return round_off(waver(hiss(3, 1500, 4500), 0.35, 0.6, 2.5) + 0.14 * below(bubbles(3, 22, 160, 420, 0.08), 600), 1.1)


def dimsum_gift():
    """A box is put on the counter; a zither runs up to a small gong."""
    return mix((0, 0.7, wood(410, 0.09)), (0.06, 1, tune(strings, "D5 E5 G5 A5 D6", 0.06, 0.45, 0.8)), (0.3, 0.35, gong(hertz("D5"), 0.8)))


# ------------------------------------------------------------ indian, lok lok, nasi lemak

def indian_spread():
    """Batter lands, and the cup draws it out in three widening circles."""
    circles = ((at, 0.8, swell(whoosh(seconds, 900, 2000), seconds / 2)) for at, seconds in ((0.03, 0.14), (0.14, 0.18), (0.28, 0.24)))
    return mix((0, 0.45, thud(270, 0.07, 0.5)), *circles, (0.02, 0.25, swell(sizzle(0.56, 90, 4200, 10000, 0.5), 0.3)))


def indian_fold():
    """The crisp dosai crackles as it bends, and lies down lightly."""
    return mix((0, 1, swell(crackle(0.2, 260, 1400, 5500), 0.13)), (0, 0.25, whoosh(0.2, 1800, 900)),
               (0.2, 0.7, slap(700, 3000, 0.08)), (0.2, 0.3, thud(250, 0.07)))


def loklok_dip():
    return mix((0, 0.35, slap(1200, 5000, 0.05)), (0.01, 1, bubble(480, 0.11, 1.3)), (0.08, 0.4, swell(bubbles(0.26, 45, 600, 1400, 0.045), 0.05)))


def loklok_skewer():
    """Thin sticks clatter as one is drawn from among them."""
    clacks = zip((0, 0.03, 0.075, 0.14), (1350, 1720, 1500, 1150), (0.7, 0.55, 0.5, 1))
    return mix(*((at, level, wood(pitch, 0.06, 0.6)) for at, pitch, level in clacks), (0.02, 0.25, whoosh(0.13, 2500, 4500)))


def nasilemak_leaf():
    """A banana leaf is waxy: it swishes, its ribs creak, and a hand smooths it down."""
    return mix((0, 0.6, whoosh(0.18, 3800, 1700)), (0.05, 0.8, swell(crackle(0.17, 90, 900, 3000, 0.005), 0.08)), (0.21, 0.9, slap(800, 3800, 0.09)))


def nasilemak_whistle():
    """Short, long. Distance takes the high partials away and adds an echo from the hills."""
    def blast(seconds):
        pipes = mix(*((0, level, flute(hertz(name), seconds)) for name, level in (("E5", 1), ("G5", 0.8), ("A5", 0.6))))
        return mix((0, 1, pipes), (0, 0.7, swell(hiss(seconds, 600, 1800), 0.05)))
    call = below(mix((0, 0.85, blast(0.18)), (0.33, 1, blast(0.62))), 1500)
    return mix((0, 1, call), (0.23, 0.25, below(call, 900)), (0.52, 0.1, below(call, 700)))


# ------------------------------------------------------------ bakery, pizza

def bakery_oven():
    """The tin slides in over the rack, the door shuts and its catch snaps."""
    return mix((0, 0.45, waver(whoosh(0.17, 1300, 2300), 0.9, 35, 80)), (0.17, 0.9, thud(150, 0.14)), (0.17, 0.7, below(pot(290, 0.24), 1800)),
               (0.22, 0.4, steel(1250, 0.06)))


def bakery_bell():
    """The oven's timer: one bright stroke."""
    return mix((0, 1, bell(hertz("A6"), 0.85)), (0, 0.25, glass(hertz("E7"), 0.4)), (0, 0.3, tick(3000, 9000, 0.002)))


def pizza_dough():
    """Dough falls on the board in a breath of flour, and is patted flat."""
    def pat(pitch):
        return mix((0, 0.8, thud(pitch, 0.12, 0.5)), (0, 1, slap(300, 1300, 0.11)))
    return round_off(mix((0, 1, pat(210)), (0.02, 0.08, swell(hiss(0.18, 2500, 7000), 0.03)), (0.16, 0.65, pat(270))), 1.8)


def pizza_peel():
    """Wood scrapes deep into the dome, and is jerked out from under the pizza."""
    return mix((0, 0.4, wood(390, 0.07)), (0.01, 1, waver(whoosh(0.3, 1900, 650), 0.7, 40, 120)), (0.28, 0.5, wood(300, 0.11)),
               (0.3, 0.5, whoosh(0.11, 1000, 2400)))


def pizza_fire_loop():
    """Fire under a dome: a slow, hollow roar that muffles the snaps."""
    return round_off(0.6 * waver(hiss(4, 110, 420, 3), 0.45, 0.5, 3) + 0.1 * waver(hiss(4, 500, 1500), 0.7, 1, 5)
                     + 0.7 * crackle(4, 6, 600, 2200, 0.006), 1.4)


# ------------------------------------------------------------ boutique, carnival

def boutique_hanger():
    """The hook slides along the rail and lifts off; the wooden shoulders knock their neighbours."""
    return mix((0, 0.4, whoosh(0.1, 3200, 5200)), (0.09, 0.55, steel(2150, 0.17)), (0.14, 0.8, wood(820, 0.07)), (0.2, 0.45, wood(930, 0.07)))


def boutique_curtain():
    """Heavy cloth, and rings that run together on the pole."""
    rings = ((0.3 * (turn / 9) ** 0.7, tones.dice.uniform(0.1, 0.22), steel(tones.dice.uniform(2500, 3400), 0.05)) for turn in range(10))
    return mix((0, 1, swell(whoosh(0.4, 700, 2400), 0.18)), *rings)


def boutique_till():
    """Two keys, the bell, and a wooden drawer that runs out to its stop."""
    return mix((0, 0.7, wood(980, 0.04, 0.8)), (0.07, 0.7, wood(860, 0.04, 0.8)), (0.13, 1, bell(hertz("E7"), 0.55)),
               (0.15, 0.5, swell(waver(hiss(0.17, 400, 1600), 0.9, 40, 80), 0.12)), (0.31, 0.7, wood(340, 0.1)), (0.32, 0.25, coin("G6")))


def boutique_puff():
    """A dab of powder: a soft cloud with a glint in it."""
    return mix((0, 0.4, thud(290, 0.08, 0.6)), (0, 1, swell(hiss(0.12, 450, 1800), 0.015)), (0.02, 0.45, whoosh(0.26, 1800, 5000)),
               (0.13, 0.09, tune(glass, "G6 C7", 0.06, 0.22)))


def boutique_door():
    """The latch, and small bells that swing above the door."""
    swings = zip((0.05, 0.12, 0.21, 0.32, 0.45), "C7 G6 D7 G6 C7".split(), (1, 0.8, 0.65, 0.45, 0.25))
    return mix((0, 0.8, wood(480, 0.07, 0.7)), *((at, level, bell(hertz(name), 0.36)) for at, name, level in swings))


def carnival_fanfare():
    """Fairground horns in two voices over a drum roll; the last chord brings gong and bells."""
    calls = ((0.24, "E4 G4", 0.1), (0.38, "E4 G4", 0.1), (0.52, "G4 C5", 0.22), (0.8, "E4 A4", 0.1), (0.94, "A4 D5", 0.1), (1.08, "G4 C5 E5", 0.55))
    horns = ((at, 0.4, horn([hertz(name) for name in names.split()], seconds)) for at, names, seconds in calls)
    roll = ((0.04 * turn, 0.3 + 0.07 * turn, drum(260, 0.1, 0.5)) for turn in range(6))
    beats = ((at, 1, drum(pitch, 0.25)) for at, pitch in ((0.24, 150), (0.52, 150), (0.8, 260), (0.94, 260), (1.08, 130)))
    return mix(*horns, *roll, *beats, (1.08, 0.5, gong(hertz("C4"), 1.2)), (1.16, 0.6, tune(bell, "C6 E6 G6 C7", 0.08, 0.5, 0.8)))


# The same columns as EFFECTS. A loop or a tune also belongs in "steady" of table.xml, which keeps its pitch.
STALL_EFFECTS = {
    "snack-roll": (snack_roll, "popiah rolled on the board", -1),
    "grill-embers-loop": (grill_embers_loop, "while the embers cook; one at a time", -11),
    "grill-bamboo": (grill_bamboo, "lemang set down or taken", 0),
    "grill-fold": (grill_fold, "wrap folded", -1),
    "burger-slap": (burger_slap, "patty lands on the griddle", 0),
    "burger-spatula": (burger_spatula, "spatula turns or lifts a patty", -1),
    "noodles-ladle": (noodles_ladle, "broth ladled from a cauldron", -1),
    "noodles-bowl": (noodles_bowl, "bowl put down", 0),
    "noodles-bowl-2": (lambda: noodles_bowl(1080), "bowl put down, second clip", 0),
    "sarawak-bamboo": (sarawak_bamboo, "bamboo set on the stove or taken", 0),
    "sarawak-fire-loop": (sarawak_fire_loop, "while the wood fire cooks; one at a time", -10),
    "sarawak-mix": (sarawak_mix, "food stirred in a bowl", -1),
    "dimsum-lid": (dimsum_lid, "bamboo lid lifted or put on", -1),
    "dimsum-steam-loop": (dimsum_steam_loop, "while a steamer cooks; one at a time", -12),
    "dimsum-gift": (dimsum_gift, "a rare guest leaves a gift", 3),
    "indian-spread": (indian_spread, "batter spread on the griddle", -2),
    "indian-fold": (indian_fold, "dosai folded", -1),
    "loklok-dip": (loklok_dip, "skewer dipped into the pot", -1),
    "loklok-skewer": (loklok_skewer, "skewer taken or put down", -1),
    "nasilemak-leaf": (nasilemak_leaf, "banana leaf laid out or folded", -1),
    "nasilemak-whistle": (nasilemak_whistle, "a small train, far away", -7),
    "bakery-oven": (bakery_oven, "tin goes into the oven, door shuts", -1),
    "bakery-bell": (bakery_bell, "the oven's timer rings", 1),
    "pizza-dough": (pizza_dough, "dough patted flat", -1),
    "pizza-peel": (pizza_peel, "pizza slid into the oven", -1),
    "pizza-fire-loop": (pizza_fire_loop, "while the brick oven bakes; one at a time", -11),
    "boutique-hanger": (boutique_hanger, "garment taken from the rack", -1),
    "boutique-curtain": (boutique_curtain, "curtain of a fitting room drawn", -2),
    "boutique-till": (boutique_till, "guest pays at the till", 1),
    "boutique-puff": (boutique_puff, "powder puff at the make-up table", -2),
    "boutique-door": (boutique_door, "shop door opens (small bells)", -2),
    "carnival-fanfare": (carnival_fanfare, "the carnival begins or is won", 4),
}
