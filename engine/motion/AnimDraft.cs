using System.Globalization;

namespace Vantor.Engine;

/// <summary>
/// A track as it was written: `0.8 > 1.1@0.1 > 1`. A value without a time stands at the start, at the end, or evenly between its
/// neighbours. A last word `linear` or `jump` says how it goes from one to the next; else it goes smoothly.
/// </summary>
sealed class AnimDraft
{
    const string PartNames = "xyzwrgba";

    string path = "";
    AnimTarget target = null!;
    int part = -1;
    bool isStraight, jumps;
    readonly List<AnimValue> values = [];
    readonly List<float> times = [];

    /// <summary>The latest time that is written; 0 if none is.</summary>
    public float LastTime
    {
        get
        {
            float last = 0;
            foreach (float time in times)
                if (time > last) last = time;
            return last;
        }
    }

    public static AnimDraft? Read(string key, DataNode node, DataReader reader, string field)
    {
        var draft = new AnimDraft();
        int slash = key.LastIndexOf('/');
        if (slash >= 0) draft.path = key[..slash];
        string name = key[(slash + 1)..];
        int dot = name.LastIndexOf('.');
        if (dot > 0 && dot == name.Length - 2 && PartNames.Contains(name[^1]))
        {
            draft.part = PartNames.IndexOf(name[^1]) % 4;
            name = name[..dot];
        }
        if (AnimTarget.Find(name, out var problem) is not { } target)
        {
            reader.Fail(node, field, problem);
            return null;
        }
        draft.target = target;
        draft.jumps = !target.IsSmooth;
        return draft.ReadKeys(node, reader, $"{field}.{key}") ? draft : null;
    }

    bool ReadKeys(DataNode node, DataReader reader, string field)
    {
        var texts = new List<string>();
        if (node.Kind == DataKind.List)
            foreach (var item in node.Entries) texts.Add(item.Value.Text);
        else texts.AddRange(node.Text.Split(" > "));
        texts[^1] = TakeEase(texts[^1]);
        foreach (string text in texts)
        {
            int at = text.LastIndexOf('@');
            float time = float.NaN;
            if (at >= 0 && !float.TryParse(text.AsSpan(at + 1), CultureInfo.InvariantCulture, out time))
            {
                reader.Fail(node, field, $"'{text[(at + 1)..]}' is no time in seconds");
                return false;
            }
            if (ReadValue(new DataNode(node.File, node.Line, node.Column) { Kind = DataKind.Text, Text = (at < 0 ? text : text[..at]).Trim() }, reader, field) is not { } value)
                return false;
            values.Add(value);
            times.Add(time);
        }
        return true;
    }

    string TakeEase(string text)
    {
        text = text.Trim();
        isStraight = text.EndsWith(" linear", StringComparison.Ordinal);
        jumps |= text.EndsWith(" jump", StringComparison.Ordinal);
        return isStraight ? text[..^7] : text.EndsWith(" jump", StringComparison.Ordinal) ? text[..^5] : text;
    }

    AnimValue? ReadValue(DataNode node, DataReader reader, string field)
    {
        var type = part >= 0 ? typeof(float) : target.Type;
        if (part < 0)
            node = new DataNode(node.File, node.Line, node.Column) { Kind = DataKind.Text, Text = target.Complete(node.Text) };
        var value = reader.Read(type, node, null, field);
        if (value == DataReader.Failed) return null;
        return part >= 0 ? new AnimValue { Number = new((float)value!, 0, 0, 0) } : target.FromObject(value);
    }

    public AnimTrack Finish(float length, bool loops)
    {
        // Pictures share the length evenly, the last one too; other values reach theirs at the end.
        int last = times.Count - 1;
        if (float.IsNaN(times[0])) times[0] = 0;
        if (!jumps && float.IsNaN(times[last])) times[last] = length;
        for (int i = 1; i <= last; i++)
        {
            if (!float.IsNaN(times[i])) continue;
            int next = i;
            while (next <= last && float.IsNaN(times[next])) next++;
            float from = times[i - 1], to = next <= last ? times[next] : length;
            for (int gap = next - i + 1, k = i; k < next; k++) times[k] = from + (to - from) * (k - i + 1) / gap;
            i = next;
        }
        float[] at = [.. times];
        AnimValue[] all = [.. values];
        return new AnimTrack
        {
            Path = path, Target = target, Part = part, Times = at, Values = all, Jumps = jumps,
            Slopes = jumps || isStraight ? null : AnimTrack.SmoothSlopes(at, all, loops),
        };
    }
}
