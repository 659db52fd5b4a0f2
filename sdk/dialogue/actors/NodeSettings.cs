namespace Vantor.SDK;

/// <summary>The named positions of dialogue actors. Actors that a tree does not place take the default ones in turn.</summary>
[Settings]
public class NodeSettings : Settings<NodeSettings>
{
    public const string Path = "Vantor/Nodes", FinalPath = "Project/Vantor/Nodes";

    public PositionPreset[] Positions = [];

    PositionPreset[] defaultPositions;

    /// <summary>Returns the position of the first preset with that name, or null.</summary>
    public static ActorPosition GetDefaultPosition(string name) => Array.Find(Instance.Positions, preset => preset.Name == name)?.Position;

    /// <summary>Returns the default position for an actor's number, or null when there are none.</summary>
    public static ActorPosition GetDefaultPosition(int index)
    {
        var defaults = Instance.defaultPositions ??= Array.FindAll(Instance.Positions, static preset => !preset.RemoveFromDefaultPositions);
        return defaults.Length > 0 ? defaults[index % defaults.Length].Position : null;
    }

    public static string GetPositionName(ActorPosition position) => Array.Find(Instance.Positions, preset => preset.Position == position)?.Name;

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void ForceInit()
    {
        DialogueTree.ActorStateCreated -= PlaceActor;
        DialogueTree.ActorStateCreated += PlaceActor;
    }

    static void PlaceActor(ActorState state, int index) => state.Position = GetDefaultPosition(index);

    public class PositionPreset
    {
        public string Name = "Custom";

        [Description("only actors that are sent here take it")]
        public bool RemoveFromDefaultPositions;

        public ActorPosition Position = new();

        public PositionPreset() { }

        public PositionPreset(string name, float anchorX, float anchorY, float offsetX, float offsetY) =>
            (Name, Position) = (name, new ActorPosition(new Vector2(anchorX, anchorY), new Vector2(offsetX, offsetY)));
    }
}
