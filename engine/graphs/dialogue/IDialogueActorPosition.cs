namespace Vantor.Engine;

/// <summary>Where a dialogue actor stands on the screen.</summary>
public interface IDialogueActorPosition
{
    Vector2 Anchor { get; }
    Vector2 Offset { get; }
    Vector2 Scale { get; }
    Vector2 Pivot { get; }

    /// <summary>Actors with a higher order are drawn in front.</summary>
    int Order { get; }

    /// <summary>The fixed position that this one is based on.</summary>
    IDialogueActorPosition? GetReferencePosition() => this;
}
