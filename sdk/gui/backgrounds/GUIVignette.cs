namespace Vantor.SDK;

/// <summary>Darkens the edges of the screen while the player's attention is directed to something.</summary>
public class GUIVignette : ShowHidePanel
{
    /// <summary>The first instance that was created.</summary>
    public static GUIVignette Main { get; private set; }

    /// <param name="_speed">The change of alpha per second.</param>
    public static void Show(float _speed)
    {
        if (Main != null)
            Main.DoShow(_speed);
    }

    /// <inheritdoc cref="Show"/>
    public static void Hide(float _speed)
    {
        if (Main != null)
            Main.DoHide(_speed);
    }

    protected override void WhenCreated()
    {
        if (Main == null)
            Main = this;
        base.WhenCreated();
    }
}
