/*
 * Carries one line of a clip from text to track in two steps. Read splits the key into path,
 * target and part and parses the values, giving null if any of it fails. Finish is called once the
 * clip's length is settled, and works out the key times and slopes from it.
 */
namespace Vantor.Engine;

/// <summary>A parsed track that waits until the length of its clip is known.</summary>
sealed class AnimDraft
{
    /// <summary>
    /// The position modulo 4 is the part, so `x` and `r` both give 0, and `w` and `a` both give 3.
    /// </summary>
    const string PartNames = "xyzwrgba";

    readonly List<AnimValue> values = [];
    readonly string path;
    readonly int part = -1;
    readonly AnimTarget target;
    readonly KeyLine line;

    AnimDraft(string key, string text, List<DataEntry> list)
    {
        // `arm/hand/scale.x` gives the path `arm/hand`, the name `scale` and part 0. Without a
        // slash the path is empty.
        int slash = key.LastIndexOf('/');
        path = slash < 0 ? "" : key[..slash];
        string name = key[(slash + 1)..];
        int dot = name.LastIndexOf('.');
        // Only a single listed letter after the last dot is a part, so `Label.color` stays whole.
        if (dot > 0 && dot == name.Length - 2 && PartNames.Contains(name[^1]))
        {
            part = PartNames.IndexOf(name[^1]) % 4;
            name = name[..dot];
        }
        target = AnimTarget.Find(name, out var problem) ?? throw new FormatException(problem);
        line = list.Count > 0 ? new KeyLine(list) : new KeyLine(text);
    }

    /// <summary>The latest time that is written; 0 if none is.</summary>
    public float LastTime => line.LastTime;

    public static AnimDraft? Read(string key, DataNode node, DataReader reader, string field)
    {
        try
        {
            var draft = new AnimDraft(key, node.Text, node.Entries);
            return draft.ReadValues(node, reader, $"{field}.{key}") ? draft : null;
        }
        catch (FormatException e)
        {
            reader.Fail(node, field, e.Message);
            return null;
        }
    }

    bool ReadValues(DataNode node, DataReader reader, string field)
    {
        var type = part >= 0 ? typeof(float) : target.Type;
        foreach (string written in line.Values)
        {
            // A whole value may be shortened, as `1.1` for scale becomes `1.1 1.1 1.1`; a part is
            // already one number.
            string text = part >= 0 ? written : target.Complete(written);
            var value = reader.Read(type, node.WithText(text), null, field);
            // One unreadable value drops the whole track, so no track is built with a value
            // missing.
            if (value == DataReader.Failed)
                return false;
            values.Add(part >= 0 ? new AnimValue { Number = new((float)value!, 0, 0, 0) } : target.FromObject(value));
        }
        return true;
    }

    public AnimTrack Finish(float length, bool loops)
    {
        // A target that can't be interpolated, such as `active`, jumps however its line is
        // written. Tracks that jump or run straight get no slopes.
        bool jumps = line.Jumps || !target.IsSmooth;
        var times = line.Times(length, jumps);
        AnimValue[] all = [.. values];
        return new AnimTrack
        {
            Path = path, Target = target, Part = part, Times = times, Values = all, Jumps = jumps,
            Slopes = jumps || line.IsStraight ? null : AnimTrack.SmoothSlopes(times, all, loops),
        };
    }
}
