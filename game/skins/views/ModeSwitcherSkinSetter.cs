namespace Vantor.Game;

/// <summary>Switches to the mode that is named like the skin.</summary>
public class ModeSwitcherSkinSetter : SkinSetter
{
    [Stored] ModeSwitcher switcher;

    public override void SetSkin(Skin skin) => switcher.SetMode(skin.Name);
}
