namespace Vantor.Game;

/// <summary>A fish whose animation calls these methods when it leaves and enters the water.</summary>
public class FishyBehaviour : SceneComponent
{
    [Description("a splash with the state \"out\"")]
    public Animator onJumpOut;

    [Description("a splash with the state \"in\"")]
    public Animator onJumpIn;

    [Description("its colour below the surface")]
    public Color underwater = Color.White;

    public void setUnderwater() => Paint(underwater);

    public void jumpOut()
    {
        Paint(Color.White);
        Splash(onJumpOut, "out");
    }

    public void jumpBack()
    {
        setUnderwater();
        Splash(onJumpIn, "in");
    }

    void Paint(Color color)
    {
        foreach (var painter in SceneObject.GetAllBelow<SpritePainter>())
            painter.Color = color;
    }

    void Splash(Animator splash, string state)
    {
        splash.SceneObject.SetActive(true);
        splash.Transform.Position = Transform.Position;
        splash.Play(state);
    }
}
