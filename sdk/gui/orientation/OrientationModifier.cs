namespace Vantor.SDK;

/// <summary>Arranges things in one way while the screen is wider than high, in another while it is not.</summary>
public class OrientationModifier : SceneComponent
{
    [Stored] OrientationSettings[] landscapeSettings = [], portraitSettings = [];
    bool? applied;

    public void SwitchOrientation(bool isLandscape)
    {
        applied = isLandscape;
        foreach (var change in isLandscape ? landscapeSettings : portraitSettings)
            change.Apply();
    }

    protected override void WhenEnabled()
    {
        GUIManager.OnDimentionChangeGlobal += ChangeDimension;
        SwitchOrientation(GUIManager.IsLandscape);
    }

    protected override void WhenDisabled() => GUIManager.OnDimentionChangeGlobal -= ChangeDimension;

    /// <summary>Only turning the screen matters: what the game has moved since stays when the window is merely resized.</summary>
    void ChangeDimension()
    {
        if (applied != GUIManager.IsLandscape)
            SwitchOrientation(GUIManager.IsLandscape);
    }
}
