namespace Vantor.SDK;

/// <summary>A position that differs from another one by given amounts.</summary>
public class ActorPositionRelative : IDialogueActorPosition
{
    public IDialogueActorPosition BasePosition = new ActorPositionDefault();
    public Vector2 AnchorAdd, OffsetAdd;
    [Description("multiplies the scale of the base position")] public Vector2 ScaleMlt = Vector2.One;
    public Vector2 PivotAdd;
    public int OrderAdd;

    public Vector2 Anchor => BasePosition.Anchor + AnchorAdd;
    public Vector2 Offset => BasePosition.Offset + OffsetAdd;
    public Vector2 Scale => BasePosition.Scale * ScaleMlt;
    public Vector2 Pivot => BasePosition.Pivot + PivotAdd;
    public int Order => BasePosition.Order + OrderAdd;

    public IDialogueActorPosition GetReferencePosition() => BasePosition?.GetReferencePosition();
}
