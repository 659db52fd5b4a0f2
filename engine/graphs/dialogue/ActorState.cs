namespace Vantor.Engine;

/// <summary>How an actor looks in one run of a dialogue tree. Nodes change it, and the view applies it to the actor.</summary>
public sealed class ActorState
{
    /// <summary>Active actors are bright. A forced flag stays as it is when somebody else speaks.</summary>
    public (bool IsActive, bool IsForced) Active;

    public bool IsVisible = true;

    /// <summary>The key of a name shown in place of the actor's own, or empty.</summary>
    public string Name = "";

    public string Expression = "";
    public IDialogueActorPosition? Position;
}
