"""People and beasts by the road, of whom the stories speak (content/art/pictures/folk-*): python3 folk.py [word]

folk/ draws them with the figures' limbs, clothes and light, each in one held pose.
"""
import json
import subprocess

from pictures import HERE, svg, write


def pictures():
    drawn = subprocess.run(['node', HERE / 'folk' / 'draw.js'], stdout=subprocess.PIPE, check=True).stdout
    for one in json.loads(drawn):
        yield 'folk-' + one['name'], lambda o=one: svg(*o['size'], (0, 0, *o['size']), o['shapes']), one['use'], {'pivot': one['pivot']}


if __name__ == '__main__':
    write(pictures())
