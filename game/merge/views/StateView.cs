namespace Vantor.Game;

/// <summary>The pooled view of one state of a piece.</summary>
public abstract class StateView : SceneComponent
{
    public UIBoardElement Owner { get; protected set; }
    public abstract MergeElementState State { get; }

    public abstract void Initialize(MergeElementState state, UIBoardElement owner);

    public abstract void DeInitialize();
}
