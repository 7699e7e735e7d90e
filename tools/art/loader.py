#!/usr/bin/python3
"""Draws SVG files as the game does, with its own loader.

    loader.py PICTURE.svg OUT.png WIDTH HEIGHT
    loader.py --check PICTURE.svg ...           names those that it refuses, or that show nothing
"""
import ctypes
import pathlib
import sys

from PIL import Image

SDL = ctypes.CDLL('libSDL2-2.0.so.0')
SDL_IMAGE = ctypes.CDLL('libSDL2_image-2.0.so.0')


class Surface(ctypes.Structure):
    """The head of an SDL_Surface."""
    _fields_ = [('flags', ctypes.c_uint32), ('format', ctypes.c_void_p), ('w', ctypes.c_int), ('h', ctypes.c_int),
                ('pitch', ctypes.c_int), ('pixels', ctypes.c_void_p)]


SDL.SDL_RWFromConstMem.restype = ctypes.c_void_p
SDL.SDL_RWFromConstMem.argtypes = [ctypes.c_char_p, ctypes.c_int]
SDL.SDL_ConvertSurfaceFormat.restype = ctypes.POINTER(Surface)
SDL.SDL_ConvertSurfaceFormat.argtypes = [ctypes.c_void_p, ctypes.c_uint32, ctypes.c_uint32]
SDL.SDL_FreeSurface.argtypes = [ctypes.c_void_p]
SDL_IMAGE.IMG_LoadSizedSVG_RW.restype = ctypes.c_void_p
SDL_IMAGE.IMG_LoadSizedSVG_RW.argtypes = [ctypes.c_void_p, ctypes.c_int, ctypes.c_int]
RGBA32 = 0x16762004


def draw_svg(text, width=0, height=0):
    """The picture, width x height pixels, or in its own size."""
    data = text.encode()
    loaded = SDL_IMAGE.IMG_LoadSizedSVG_RW(SDL.SDL_RWFromConstMem(data, len(data)), round(width), round(height))
    if not loaded:
        raise ValueError('the loader does not draw this file')
    surface = SDL.SDL_ConvertSurfaceFormat(loaded, RGBA32, 0)
    s = surface.contents
    picture = Image.frombytes('RGBA', (s.w, s.h), ctypes.string_at(s.pixels, s.pitch * s.h), 'raw', 'RGBA', s.pitch)
    SDL.SDL_FreeSurface(surface)
    SDL.SDL_FreeSurface(loaded)
    return picture


def fault(file):
    try:
        return None if draw_svg(pathlib.Path(file).read_text()).getchannel('A').getbbox() else 'nothing is drawn'
    except (OSError, ValueError) as error:
        return str(error)


def main(words):
    if words[:1] == ['--check']:
        for file, reason in ((file, fault(file)) for file in words[1:]):
            if reason:
                print('%s: %s' % (file, reason))
    elif len(words) == 4:
        source, target, width, height = words
        draw_svg(pathlib.Path(source).read_text(), int(width), int(height)).save(target)
    else:
        sys.exit(__doc__)


if __name__ == '__main__':
    main(sys.argv[1:])
