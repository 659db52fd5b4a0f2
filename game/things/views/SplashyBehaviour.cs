namespace Vantor.Game;

/// <summary>A splash that its animation puts away at the end.</summary>
public class SplashyBehaviour : SceneComponent
{
    [Description("its scale at rest")]
    public Vector3 scale = Vector3.One;

    public void Reconnect()
    {
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalScale = scale;
        SceneObject.SetActive(false);
    }
}
