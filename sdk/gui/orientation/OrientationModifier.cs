namespace Vantor.SDK;

/// <summary>Applies one layout in landscape orientation and another in portrait orientation.</summary>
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

    /// <summary>
    /// Only a change of orientation is applied. Resizing the window does not reset objects that the game has moved.
    /// </summary>
    void ChangeDimension()
    {
        if (applied != GUIManager.IsLandscape)
            SwitchOrientation(GUIManager.IsLandscape);
    }
}
