namespace Vantor.Game;

/// <summary>One star of an upgrade level.</summary>
public class UpgradeInfoPanelItem : GUIItem
{
    const int EmptyMode = 0, FillingMode = 1, ReachedMode = 2;

    [Stored, Description("0 for empty, 1 for filling, 2 for reached")]
    ModeSwitcher modes;

    [Stored] Image fillImage;

    [Stored, Description("marks the star that comes next")]
    SceneObject fullProgressIndicator;

    public void Init(float fillAmount, bool isActive)
    {
        Init();
        modes.Mode = isActive ? ReachedMode : fillAmount > 0 ? FillingMode : EmptyMode;
        fillImage.Fill = fillAmount;
        fullProgressIndicator.SetActive(modes.Mode == FillingMode && fillAmount >= 1);
    }
}
