#!/usr/bin/env python3
"""Builds every sound of the game: python3 make.py [effects|music|NAME ...]

Needs python3-numpy, python3-scipy and vorbis-tools. effects.py holds the effects that stalls share,
stall_effects.py those of one stall, scores/ the music, tones.py the instruments.
Also writes table.md, and the volumes of these sounds into volumes.json, by the loudness that effects.py and
stall_effects.py want. Other lines of volumes.json stay: they are of sounds that were not made here.
"""
import json
import pathlib
import subprocess
import sys
import tempfile

import numpy as np
from scipy.io import wavfile
from scipy.signal import butter, sosfilt

import effects
import tones
from music import SCORES, perform
from stall_effects import STALL_EFFECTS
from tones import RATE

EFFECTS = effects.EFFECTS | STALL_EFFECTS
SOUND = pathlib.Path(__file__).resolve().parents[1]
PEAK = 10 ** (-3 / 20)
USUAL = -22         # how loud an effect is in the game, in dB(A) over its loudest 0.1 s
MUSIC_UNDER = -12   # music against the effects
MUSIC = {"map": "world map, slow and open", "play": "in the kitchen, quick and light"}


def trim(sound):
    """Cut silence at both ends and round the edges so that nothing clicks."""
    sound = sosfilt(butter(2, 35, "high", fs=RATE, output="sos"), sound)
    loud = np.flatnonzero(np.abs(sound) > np.abs(sound).max() * 0.003)
    sound = sound[loud[0]:loud[-1]].copy()
    fade = min(len(sound) // 4, 900)
    sound[:20] *= np.linspace(0, 1, 20)
    sound[-fade:] *= np.cos(np.linspace(0, np.pi / 2, fade)) ** 2
    return np.pad(sound, (100, 100))


def save(path, sound, quality):
    """Write samples as Ogg Vorbis, highest peak at -3 dB."""
    path.parent.mkdir(exist_ok=True)
    with tempfile.TemporaryDirectory() as folder:
        wave = pathlib.Path(folder, "sound.wav")
        wavfile.write(wave, RATE, np.round(sound * PEAK / np.abs(sound).max() * 32767).astype(np.int16))
        subprocess.run(["oggenc", "-Q", "-q", str(quality), "--serial", "1", "-o", path, wave], check=True)


def build_effect(name):
    tones.reseed(name)
    sound = EFFECTS[name][0]()
    save(SOUND / "effects" / f"{name}.ogg", sound - sound.mean() if name.endswith("-loop") else trim(sound), 7)


def build_music(path):
    sound = perform(path).T
    save(SOUND / "music" / f"{path.stem}.ogg", np.tanh(1.5 * sound / np.abs(sound).max()), 4)


def measure(path):
    """Length in seconds and loudness in dB(A): the loudest 0.1 s, for music the average."""
    with tempfile.TemporaryDirectory() as folder:
        wave = pathlib.Path(folder, "sound.wav")
        subprocess.run(["oggdec", "-Q", "-o", wave, path], check=True)
        sound = wavfile.read(wave)[1] / 32768
    music = sound.ndim == 2
    sound = sound.mean(1) if music else sound
    padded = np.pad(sound, 0 if music else RATE // 10)
    square = np.fft.rfftfreq(len(padded), 1 / RATE) ** 2 + 1e-9
    ear = 1.2589 * 12194 ** 2 * square ** 2 / (
        (square + 20.6 ** 2) * np.sqrt((square + 107.7 ** 2) * (square + 737.9 ** 2)) * (square + 12194 ** 2))
    power = np.fft.irfft(np.fft.rfft(padded) * ear, len(padded)) ** 2
    if not music:
        total = np.cumsum(power)
        power = (total[RATE // 10:] - total[:-RATE // 10]).max() / (RATE // 10)
    return len(sound) / RATE, 10 * np.log10(np.mean(power))


def describe():
    """Write table.md for people and volumes.json for the game."""
    rows, volumes = [], {}
    uses = {f"effects/{name}": (use, USUAL + level) for name, (_, use, level) in EFFECTS.items()}
    uses |= {f"music/{name}": (use, USUAL + MUSIC_UNDER) for name, use in MUSIC.items()}
    for name, (use, wanted) in uses.items():
        seconds, loud = measure(SOUND / f"{name}.ogg")
        volumes[name] = round(min(1, 10 ** ((wanted - loud) / 20)), 2)
        loops = "yes" if name.startswith("music") or name.endswith("-loop") else ""
        if name[:-1] == "effects/coin-":
            if name[-1] != "1":
                continue
            name, use = "effects/coin-1 to coin-6", "coins reach the wallet, each a step higher"
        rows.append(f"| {name} | {use} | {seconds:.2f} | {loops} | {loud:.0f} | {volumes[name.split(' ')[0]]:.2f} |")
    (SOUND / "table.md").write_text(TABLE + "\n".join(rows) + "\n")
    file = SOUND / "volumes.json"
    file.write_text(json.dumps(json.loads(file.read_text()) | volumes, indent=1) + "\n")


TABLE = """# Sounds

All peaks at -3 dB. "Volume" is what the game plays each file at, so that they sit well together (music 12 dB under the effects); it reads them from `volumes.json`, where `make.py` writes them by the last number of each line in `source/effects.py` and `source/stall_effects.py`. Vary the pitch of effects by up to 6 %, but not of loops, coins, stars and tunes. Rebuild: `python3 source/make.py`.

| File (.ogg) | For | Seconds | Loops | dB(A) | Volume |
|---|---|---|---|---|---|
"""


def main(wanted):
    for name in EFFECTS:
        if not wanted or "effects" in wanted or name in wanted:
            build_effect(name)
    for path in SCORES:
        if not wanted or "music" in wanted or path.stem in wanted:
            build_music(path)
    describe()


if __name__ == "__main__":
    main(sys.argv[1:])
