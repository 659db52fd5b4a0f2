namespace Vantor.Game;

/// <summary>A hole in the board or in a plate.</summary>
public abstract class HoleBase : SceneComponent
{
    Screw currentScrew;

    public static event Action<HoleBase> OnStateChangeGlobal;
    public event Action<HoleBase> OnStateChange;

    public Screw CurrentScrew
    {
        get => currentScrew;
        set
        {
            currentScrew = value;
            OnStateChange?.Invoke(this);
            OnStateChangeGlobal?.Invoke(this);
        }
    }

    public Vector2 Point => new(Transform.Position.X, Transform.Position.Y);
}
