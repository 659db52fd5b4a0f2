namespace Vantor.Game;

/// <summary>The cover that closes a hole until the player pays for it.</summary>
public class AdsHole : GameUnit
{
    public void Hide() => Destroy(SceneObject);
}
