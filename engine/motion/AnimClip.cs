/*
 * Turns the lines of an animation's text into tracks, events in order of time and a length. Read
 * first collects drafts and events, then settles the length, and only then adds the `end` calls
 * and finishes the drafts, since both need that length. It is reached through ReadFromData for a
 * clip of its own, and directly from AnimController for a state that has its animation written in
 * place.
 */
namespace Vantor.Engine;

/// <summary>
/// An animation: the values that change over time and the methods that are called. Each line of its text names a target and its values, as in
/// `scale: 0.8 > 1.1@0.1 > 1`. See content/interface/motion/README.md.
/// </summary>
[AssetHome("interface/motion")]
public sealed class AnimClip : DataAsset, IReadFromData
{
    internal AnimTrack[] Tracks = [];
    internal AnimEvent[] Events = [];

    /// <summary>Seconds.</summary>
    public float Length { get; private set; } = 1;

    public bool Loop { get; private set; }

    void IReadFromData.ReadFromData(DataNode node, DataReader reader, string field) => Read(node.Entries, reader, field);

    /// <summary>Fills the clip from the lines of its text.</summary>
    internal void Read(List<DataEntry> lines, DataReader reader, string field)
    {
        var drafts = new List<AnimDraft>();
        var events = new List<AnimEvent>();
        DataNode? end = null;
        // `length` gathers the latest key or event time, while `given` stays 0 unless the text
        // sets a length.
        float length = 0, given = 0;
        foreach (var (key, value) in lines.ConvertAll(static line => (line.Key, line.Value)))
            switch (key)
            {
                case "length": Number(value, reader, field, ref given); break;
                case "loop": Loop = value.Text == "true"; break;
                case "end": end = value; break;
                case "events":
                    foreach (var moment in value.Entries)
                        if (float.TryParse(moment.Key, System.Globalization.CultureInfo.InvariantCulture, out float time))
                            AddCalls(events, time, moment.Value);
                        else
                            reader.Fail(moment.Value, field, $"'{moment.Key}' is no time: write events as {{ 0.2: Method, 0.5: Method text }}");
                    break;
                // Any key without a meaning of its own is a track. One that can't be read gives
                // null and is left out, so the other lines still load.
                default:
                    if (AnimDraft.Read(key, value, reader, field) is { } draft)
                    {
                        drafts.Add(draft);
                        length = Math.Max(length, draft.LastTime);
                    }
                    break;
            }
        foreach (var one in events)
            length = Math.Max(length, one.Time);
        // A written length wins even over later keys. Without one, keys up to 0.4 and an event at
        // 0.6 give 0.6, and a clip with no times gets 1. The result must stay above 0, because
        // AnimCalls divides by it and steps through loops with it.
        Length = given > 0 ? given : length > 0 ? length : 1;
        if (end != null)
            AddCalls(events, Length, end);
        // This sort isn't stable, so events with equal times may fire in another order than
        // written.
        events.Sort(static (a, b) => a.Time.CompareTo(b.Time));
        Events = [.. events];
        Tracks = [.. drafts.ConvertAll(draft => draft.Finish(Length, Loop))];
    }

    /// <summary>
    /// The copy shares both arrays. Read replaces them instead of changing them in place, so
    /// reading one clip again leaves the other as it was.
    /// </summary>
    internal override EngineObject MakeClone() =>
        new AnimClip { ObjectName = ObjectName, Tracks = Tracks, Events = Events, Length = Length, Loop = Loop };

    static void Number(DataNode node, DataReader reader, string field, ref float number)
    {
        if (reader.Read(typeof(float), node, null, field) is float value)
            number = value;
    }

    /// <summary>One call, or several as a list: `Method`, or `Method argument`.</summary>
    static void AddCalls(List<AnimEvent> events, float time, DataNode node)
    {
        if (node.Kind == DataKind.List)
        {
            foreach (var item in node.Entries)
                AddCalls(events, time, item.Value);
            return;
        }
        // Only the first space separates: `Say hello there` calls Say with `hello there`. Without
        // a space the argument is null, which AnimCalls.Find matches to a method without
        // parameters.
        int space = node.Text.IndexOf(' ');
        events.Add(space < 0 ? new AnimEvent(time, node.Text, null) : new AnimEvent(time, node.Text[..space], node.Text[(space + 1)..].Trim()));
    }
}
