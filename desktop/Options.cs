namespace Cloverfold;

/// <summary>What the command line asks for.</summary>
sealed class Options
{
    internal const string Help = """
        Options:
          --data FOLDER       keep preferences and the saved game in this folder
          --scene NAME        open this scene first, of content/scenes or content/samples/pages
          --reference         only print every class that content can name, with its fields, defaults and descriptions
          --ids               only write an id into each new entry of the databases
          --server ADDRESS    use this server, which ./serve starts, in place of all that the settings name
          --clock TIME        start the game's clock at this UTC time, such as 2025-07-06T22:00
          --size WIDTHxHEIGHT size of the window, 1280x720 if not given
          --steps FILE        play the steps of a file, then end; "look NAME" in it saves a picture
          --pictures FOLDER   where those pictures go, out/screens if not given
          --screenshot FILE   save a picture of the window, then end
          --opening yes|no    whether a new game begins with its picture story; not with steps, screenshots and measuring unless asked
          --measure SECONDS   draw so long as fast as possible, then print the middle frame time and the memory
          --after SECONDS     how long the game runs before either, 3 if not given
        """;

    internal const string StartScene = "start";

    internal string Data, Server, Steps, Screenshot, Scene, Pictures = "out/screens";
    internal float After = 3, Measure;
    internal int Width = 1280, Height = 720;
    internal DateTime? Clock;
    bool? opening;

    /// <summary>Steps and screenshots skip the start-up screen.</summary>
    internal string FirstScene => Scene ?? (Steps == null && Screenshot == null ? StartScene : "valley");

    internal bool ShowsOpening => opening ?? (Steps == null && Screenshot == null && Measure == 0);

    /// <summary>Throws a <see cref="FormatException"/> that says what is wrong.</summary>
    internal static Options Read(string[] arguments)
    {
        var options = new Options();
        for (var i = 0; i < arguments.Length; i += 2)
        {
            var value = i + 1 < arguments.Length ? arguments[i + 1] : throw new FormatException($"{arguments[i]} needs a value");
            switch (arguments[i])
            {
                case "--data": options.Data = value; break;
                case "--server" when Uri.TryCreate(value, UriKind.Absolute, out var address) && address.Scheme is "http" or "https":
                    options.Server = value;
                    break;
                case "--clock":
                    options.Clock = DateTime.Parse(value, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);
                    break;
                case "--scene": options.Scene = value; break;
                case "--steps": options.Steps = value; break;
                case "--pictures": options.Pictures = value; break;
                case "--screenshot": options.Screenshot = value; break;
                case "--opening" when value is "yes" or "no": options.opening = value == "yes"; break;
                case "--measure": options.Measure = float.Parse(value, CultureInfo.InvariantCulture); break;
                case "--after": options.After = float.Parse(value, CultureInfo.InvariantCulture); break;
                case "--size" when value.Split('x') is [var width, var height]:
                    (options.Width, options.Height) = (int.Parse(width), int.Parse(height));
                    break;
                default: throw new FormatException($"{arguments[i]} {value} is no option");
            }
        }
        return options;
    }
}
