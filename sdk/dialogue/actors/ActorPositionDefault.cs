namespace Vantor.SDK;

/// <summary>A preset of the <see cref="NodeSettings"/>. Designers write `!ActorPositionDefault left`. An unknown name reads as the middle of the lower edge.</summary>
public class ActorPositionDefault : IDialogueActorPosition, IMadeFromText
{
    static readonly ActorPosition Fallback = new();

    [Stored, Description("the name of a position in NodeSettings")] string sourceName = "";

    ActorPosition _source;

    public ActorPositionDefault() { }

    public ActorPositionDefault(string positionName) => sourceName = positionName;

    public string SourceName
    {
        get => sourceName;
        set => (sourceName, _source) = (value, null);
    }

    /// <summary>The preset's position, or null.</summary>
    public ActorPosition Source => _source ??= NodeSettings.GetDefaultPosition(sourceName);

    public Vector2 Anchor => (Source ?? Fallback).Anchor;
    public Vector2 Offset => (Source ?? Fallback).Offset;
    public Vector2 Scale => (Source ?? Fallback).Scale;
    public Vector2 Pivot => (Source ?? Fallback).Pivot;
    public int Order => (Source ?? Fallback).Order;

    public IDialogueActorPosition GetReferencePosition() => Source;

    public override string ToString() => sourceName;

    void IMadeFromText.MakeFromText(string text) => sourceName = text;
}
