namespace Vantor.Engine;

/// <summary>
/// Steps of a player as text, one a line: "tap Close", "drag Wheat to Field", "press Wheat", "move 640,360", "release", "wait 1.5",
/// "type Anna", "key Escape", "turn -3", "look shop" (saves a picture), "expect Settings", "until Map". A target is a name, a path, a shown
/// text, or a point such as 640,360, counted from the lower left corner.
/// </summary>
public static class PlayerScript
{
    static readonly SortedDictionary<string, Action<string>> addedSteps = [];

    /// <summary>Adds a kind of step. The action gets the rest of the line, and throws a <see cref="FormatException"/> when that is wrong.</summary>
    public static void Add(string verb, Action<string> step) => addedSteps[verb] = step;

    /// <summary>Plays a file; the first step that cannot be done ends it with an exception that names the line.</summary>
    public static void Run(string file, SimulatedPlayer player)
    {
        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            var step = line.Trim();
            if (step.Length == 0 || step[0] == '#')
                continue;
            try
            {
                Step(step, player);
            }
            catch (Exception e) when (e is InvalidOperationException or FormatException)
            {
                throw new InvalidOperationException($"{file}:{number}: {step}: {e.Message}", e);
            }
        }
    }

    static void Step(string step, SimulatedPlayer player)
    {
        var space = step.IndexOf(' ');
        var (verb, rest) = space < 0 ? (step, "") : (step[..space], step[(space + 1)..].Trim());
        switch (verb)
        {
            case "tap":
                player.Tap(Place(rest, player));
                break;
            case "drag" when rest.Split(" to ") is [var from, var to]:
                player.Drag(Place(from, player), Place(to, player));
                break;
            case "press":
                player.Press(Place(rest, player));
                break;
            case "move":
                player.MoveTo(Place(rest, player));
                break;
            case "release":
                player.Release();
                break;
            case "wait":
                player.Wait(Number(rest));
                break;
            case "type":
                player.Type(rest);
                break;
            case "key" when Enum.TryParse<Key>(rest, out var key):
                player.Press(key);
                break;
            case "turn":
                player.Turn(Number(rest));
                break;
            case "look":
                player.Look(rest);
                break;
            case "until":
                player.WaitFor(rest);
                break;
            case "expect":
                player.WaitFor(rest, 0);
                break;
            case var _ when addedSteps.TryGetValue(verb, out var added):
                added(rest);
                player.Frames(2);
                break;
            default:
                throw new FormatException("No such step. There are tap, drag A to B, press, move, release, wait, type, key, turn, look, until, "
                    + string.Join(", ", ["expect", .. addedSteps.Keys]) + ".");
        }
    }

    static Vector2 Place(string target, SimulatedPlayer player) =>
        target.Split(',') is [var x, var y] && float.TryParse(x, CultureInfo.InvariantCulture, out var left)
        && float.TryParse(y, CultureInfo.InvariantCulture, out var bottom) ? new Vector2(left, bottom) : player.RestOf(target);

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
