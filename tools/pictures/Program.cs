using System.Diagnostics;
using Cloverfold.Pictures;

// See README.md.
var content = Path.GetFullPath("content");
if (!Directory.Exists(content))
    return Fail("Run this in the project's folder.");
try
{
    switch (args)
    {
        case ["draw", .. var names]:
            var clock = Stopwatch.StartNew();
            int count = new Studio(content).Draw(names);
            if (count > 0)
                Console.WriteLine($"{count} picture{(count == 1 ? "" : "s")} drawn in {clock.Elapsed.TotalSeconds:0.0} s");
            return 0;
        case ["sheet", var file, var scale, .. var pictures]:
            new Sheet(content).Save(file, float.Parse(scale, CultureInfo.InvariantCulture), pictures);
            return 0;
        case ["room", var file, var room, .. var mixes]:
            new RoomView(content, room).Save(file, mixes);
            return 0;
        default:
            return Fail("draw [--all | NAME...]     draws what has changed, or all, or what has a word in its name\nsheet FILE.png SCALE NAME...   puts finished pictures side by side, to judge them\n"
                + "room FILE.png ROOM MIX...      puts a room together: a mix has a digit for each layer, 0 for worn");
    }
}
catch (InvalidDataException e)
{
    return Fail(e.Message);
}

static int Fail(string message)
{
    Console.Error.WriteLine(message);
    return 1;
}
