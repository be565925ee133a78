"""relay.py WORLD'S-PORT SECONDS: a line to the world on which every answer takes that long. Prints
the port to connect to."""
import asyncio
import sys

world, seconds = int(sys.argv[1]), float(sys.argv[2])


async def pass_on(reader, writer):
    loop = asyncio.get_running_loop()
    while data := await reader.read(65536):
        loop.call_later(seconds / 2, writer.write, data)
    loop.call_later(seconds / 2, writer.close)


async def join(reader, writer):
    far_reader, far_writer = await asyncio.open_connection("127.0.0.1", world)
    await asyncio.gather(pass_on(reader, far_writer), pass_on(far_reader, writer))


async def main():
    line = await asyncio.start_server(join, "127.0.0.1", 0)
    print(line.sockets[0].getsockname()[1], flush=True)
    await line.serve_forever()


asyncio.run(main())
