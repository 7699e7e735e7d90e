#!/usr/bin/python3
"""Lays pictures of the game beside those that show how it should look, and names the ones that differ most.

    picture --all /tmp/game
    tools/picture/compare.py /tmp/game REFERENCES [--sheets /tmp/sheets]    # reference, game and differences in a row

Differences in the edges of shapes and letters don't count: blocks of pixels are compared, and a thing may lie a pixel
away from where it should. Needs python3-pil and python3-numpy.
"""
import argparse
import pathlib

import numpy
from PIL import Image, ImageDraw

BLOCK = 6
NOTABLE = 20    # of 255, in the mean of a block


def blocks(picture):
    """The mean colour of each block, for a picture shifted by up to a pixel in every way."""
    pixels = numpy.asarray(picture, float)
    height, width = (side // BLOCK * BLOCK for side in pixels.shape[:2])
    pixels = numpy.pad(pixels, ((1, 1), (1, 1), (0, 0)), 'edge')
    return [pixels[dy:dy + height, dx:dx + width].reshape(height // BLOCK, BLOCK, width // BLOCK, BLOCK, 3).mean((1, 3))
            for dy in (1, 0, 2) for dx in (1, 0, 2)]


def difference(reference, game):
    """For each block how far the nearest shift of the game's picture is from the reference."""
    wanted = blocks(reference)[0]
    return numpy.min([numpy.abs(found - wanted).max(2) for found in blocks(game)], 0)


def sheet(reference, game, apart):
    marked = game.copy()
    pen = ImageDraw.Draw(marked)
    for y, x in zip(*numpy.nonzero(apart > NOTABLE)):
        pen.rectangle((x * BLOCK, y * BLOCK, x * BLOCK + BLOCK - 1, y * BLOCK + BLOCK - 1), outline='#ff00ff')
    row = Image.new('RGB', (3 * reference.width + 20, reference.height))
    for i, part in enumerate((reference, game, marked)):
        row.paste(part, (i * (reference.width + 10), 0))
    return row


def main():
    arguments = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    arguments.add_argument('game', type=pathlib.Path)
    arguments.add_argument('references', type=pathlib.Path)
    arguments.add_argument('--sheets', type=pathlib.Path)
    arguments = arguments.parse_args()
    found = []
    for path in sorted(arguments.references.glob('*.png')):
        if not (arguments.game / path.name).is_file():
            print('missing', path.name)
            continue
        reference, game = (Image.open(folder / path.name).convert('RGB') for folder in (arguments.references, arguments.game))
        if reference.size != game.size:
            print('another size', path.name)
            continue
        apart = difference(reference, game)
        found.append(((apart > NOTABLE).mean() * 100, apart.max(), path.name))
        if arguments.sheets:
            arguments.sheets.mkdir(parents=True, exist_ok=True)
            sheet(reference, game, apart).save(arguments.sheets / path.name)
    for share, worst, name in sorted(found, reverse=True):
        print('%6.2f %%  worst %3.0f  %s' % (share, worst, name))


if __name__ == '__main__':
    main()
