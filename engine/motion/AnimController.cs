/*
 * Reads the text of a state machine into parameters and layers. Parameters come first, because
 * states and conditions store indexes into them. The top level of the text is itself the first
 * layer, and each entry under `layers` goes through the same ReadLayer, which creates the states,
 * fills them with ReadState and links them with ReadWays. Mistakes in names and conditions are
 * reported to the reader and reading goes on without that piece.
 */
namespace Vantor.Engine;

/// <summary>
/// An animator's state machine: the states, each with its motion, and the transitions between them. See content/interface/motion for
/// how it is written.
/// </summary>
[AssetHome("interface/motion")]
public sealed class AnimController : DataAsset, IReadFromData
{
    /// <summary>
    /// Within a layer, each key not listed here becomes a state, so a new setting must be added
    /// here or it turns into one. The same goes for `stateOwn`, where unlisted keys become lines of
    /// a clip.
    /// </summary>
    static readonly string[] own = ["parameters", "fade", "any", "layers"];
    static readonly string[] stateOwn = ["clip", "speed", "fade", "time", "to"];

    internal AnimParameter[] Parameters = [];
    internal readonly List<AnimLayer> Layers = [];

    /// <summary>The names of the states of the first layer.</summary>
    public List<string> StateNames => Layers.Count > 0 ? Layers[0].States.ConvertAll(static state => state.Name) : [];

    void IReadFromData.ReadFromData(DataNode node, DataReader reader, string field)
    {
        if (node.Find("parameters") is { } parameters)
            Parameters = [.. parameters.Entries.ConvertAll(entry => ReadParameter(entry, reader, field))];
        ReadLayer(node, reader, field, 0);
        if (node.Find("layers") is { } layers)
            foreach (var layer in layers.Entries)
                ReadLayer(layer.Value, reader, field, 0);
    }

    internal override EngineObject MakeClone()
    {
        // The copy has its own list, but the layers and their states are shared: a change to a
        // state shows in both controllers.
        var copy = new AnimController { ObjectName = ObjectName, Parameters = Parameters };
        copy.Layers.AddRange(Layers);
        return copy;
    }

    static AnimParameter ReadParameter(DataEntry entry, DataReader reader, string field)
    {
        string text = entry.Value.Text;
        if (text == "trigger")
            return new AnimParameter(entry.Key, ParameterKind.Trigger, 0);
        if (text is "true" or "false")
            return new AnimParameter(entry.Key, ParameterKind.Bool, text == "true" ? 1 : 0);
        float start = 0;
        if (reader.Read(typeof(float), entry.Value, null, $"{field}.{entry.Key}") is float value)
            start = value;
        // The way the number is written picks the kind: `2.0` is a Float and `2` an Int, both
        // starting at 2. A text that can't be read as a number starts at 0.
        return new AnimParameter(entry.Key, text.Contains('.') ? ParameterKind.Float : ParameterKind.Int, start);
    }

    void ReadLayer(DataNode node, DataReader reader, string field, float fade)
    {
        var layer = new AnimLayer();
        Layers.Add(layer);
        // Read before the states are created, as each state starts with the layer's fade and may
        // then replace it with its own.
        ReadNumber(node.Find("fade"), reader, field, ref fade);
        var written = node.Entries.FindAll(entry => !own.Contains(entry.Key));
        // All states are created first, because transitions may refer to them in any order.
        foreach (var (name, _) in written.ConvertAll(static entry => (entry.Key, entry.Value)))
            layer.States.Add(new AnimState(name) { Fade = fade });
        // States were added in the order of `written`, so the same index finds a state and its
        // text.
        for (int i = 0; i < written.Count; i++)
            ReadState(layer, layer.States[i], written[i].Value, reader, $"{field}.{written[i].Key}");
        if (node.Find("any") is { } any)
            ReadWays(layer, layer.Any, any, reader, field);
    }

    void ReadState(AnimLayer layer, AnimState state, DataNode node, DataReader reader, string field)
    {
        // A plain text in place of a map is short for `clip`; such a state has no other settings.
        if (node.Kind == DataKind.Text)
            state.Clip = ReadClip(node, reader, field);
        if (node.Kind != DataKind.Map)
            return;
        if (node.Find("clip") is { } clip)
            state.Clip = ReadClip(clip, reader, field);
        ReadNumber(node.Find("speed"), reader, field, ref state.Speed);
        ReadNumber(node.Find("fade"), reader, field, ref state.Fade);
        // An unknown name gives -1, which is also the value for a state driven by time, so after
        // the report the state simply plays by time.
        if (node.Find("time") is { } time && (state.TimeBy = Array.FindIndex(Parameters, one => one.Name == time.Text)) < 0)
            reader.Fail(time, field, $"there is no parameter '{time.Text}'{NearestNames.Hint(time.Text, Array.ConvertAll(Parameters, one => one.Name))}");
        if (node.Find("to") is { } to)
            ReadWays(layer, state.Ways, to, reader, field);
        // What remains is an animation written in the state itself. It replaces a clip set through
        // `clip`.
        var lines = node.Entries.FindAll(entry => !stateOwn.Contains(entry.Key));
        if (lines.Count == 0)
            return;
        state.Clip = new AnimClip { ObjectName = state.Name };
        state.Clip.Read(lines, reader, field);
    }

    void ReadWays(AnimLayer layer, List<AnimTransition> ways, DataNode node, DataReader reader, string field)
    {
        // Targets are looked up in this layer alone, so a transition can't lead into another
        // layer. The list keeps the written order.
        foreach (var entry in node.Entries)
            if (layer.Find(Maths.Hash(entry.Key)) is not { } to)
                reader.Fail(entry.Value, field, $"there is no state '{entry.Key}'{NearestNames.Hint(entry.Key, layer.States.ConvertAll(static one => one.Name))}");
            else
                try { ways.Add(new AnimTransition(to, AnimCondition.Read(entry.Value.Text, Parameters))); }
                catch (FormatException e) { reader.Fail(entry.Value, field, e.Message); }
    }

    static AnimClip? ReadClip(DataNode node, DataReader reader, string field) => reader.Read(typeof(AnimClip), node, null, field) as AnimClip;

    static void ReadNumber(DataNode? node, DataReader reader, string field, ref float number)
    {
        // A missing or unreadable number leaves the caller's value, which serves as the default.
        if (node != null && reader.Read(typeof(float), node, null, field) is float value)
            number = value;
    }
}
