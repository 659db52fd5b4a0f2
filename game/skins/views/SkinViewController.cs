/*
 * Passes the skin of one owner on to the view's setters. While enabled it follows
 * SkinManager.OnSkinActivated, and it also shows the current skin once, either at once or when the
 * player has loaded.
 */
namespace Vantor.Game;

/// <summary>Keeps a view in the skin that its entity type wears.</summary>
public class SkinViewController : SceneComponent
{
    [Stored, Id(typeof(EntityDatabase)), Description("the entity type whose skins it shows")]
    int ownerId = -1;

    [Stored] List<SkinSetter> skinSetters = [];

    protected override void WhenEnabled()
    {
        SkinManager.OnSkinActivated += OnSkinActivated;
        if (Player.Active != null && Player.Active.LoadingPhase >= Player.LoadPhase.AfterLoad)
            ShowCurrentSkin();
        else
            Player.OnAfterLoaded += OnPlayerLoaded;
    }

    protected override void WhenDisabled()
    {
        SkinManager.OnSkinActivated -= OnSkinActivated;
        Player.OnAfterLoaded -= OnPlayerLoaded;
    }

    void OnPlayerLoaded(Player player, bool isFirstLoad)
    {
        // One call is enough, since later loads raise OnSkinActivated for each worn skin.
        Player.OnAfterLoaded -= OnPlayerLoaded;
        ShowCurrentSkin();
    }

    void ShowCurrentSkin() => OnSkinActivated(SkinManager.Active.GetCurrentSkin(ownerId));

    void OnSkinActivated(Skin skin)
    {
        // The event is static and reports other owners too. On null the view keeps its last look.
        if (skin == null || skin.OwnerID != ownerId)
            return;
        for (var i = skinSetters.Count - 1; i >= 0; i--)
            skinSetters[i].SetSkin(skin);
    }
}
