namespace Vantor.Game;

/// <summary>Shows an owner in a skin that it need not wear. The owner's picture is a character that has a <see cref="SkinSetter"/>.</summary>
public class UISkinPreview : SceneComponent
{
    static readonly Dictionary<int, SceneObject> templates = [];

    [Stored] MobPrefabPool mobPool;

    [Stored, Description("the character's still template is used, not the animated one")]
    bool isStaticPrefab = true;

    [Stored, MayBeLeftOut]
    Text title, description, unlockedDescription;

    [Stored, MayBeLeftOut]
    Button prevButton, nextButton;

    SkinOwner owner;
    Skin currentSkin;
    SkinSetter skinSetter;
    Action<int> select;

    /// <summary>Shows the owner's template in the pool. Returns null if it has no template or that has no setter.</summary>
    public static SkinSetter GetSkinSetter(SkinOwner owner, MobPrefabPool mobPool, bool isStatic)
    {
        if (!templates.TryGetValue(owner.ID, out var template) || template == null)
            templates[owner.ID] = template = CreatePrefab(owner, isStatic);
        if (template != null)
            return mobPool.Init(template).GetBelow<SkinSetter>();
        mobPool.Deinit();
        return null;
    }

    public static SceneObject CreatePrefab(SkinOwner owner, bool isStatic) =>
        new CharacterPrefabs.DisplayCharacter(owner.Data) { IsStaticPrefab = isStatic }.GetPrefab();

    /// <param name="select">Gets the id of the skin to which an arrow leads.</param>
    public void Init(int ownerId, int currentSkinId, Action<int> select) =>
        Init(SkinManager.Current.GetOwnerById(ownerId), SkinManager.Current.GetById(currentSkinId), select);

    public void Init(SkinOwner owner, Skin currentSkin, Action<int> select)
    {
        if (owner == this.owner && currentSkin == this.currentSkin)
            return;
        if (owner != this.owner)
        {
            (this.owner, this.select) = (owner, select);
            skinSetter = GetSkinSetter(owner, mobPool, isStaticPrefab);
        }
        this.currentSkin = currentSkin;
        Refresh();
    }

    public void Refresh()
    {
        currentSkin.ShowTexts(title, description, unlockedDescription);
        if (skinSetter != null)
            skinSetter.SetSkin(currentSkin);
    }

    public void Deinit()
    {
        // The copy goes back to a pool that other windows use.
        if (skinSetter != null && owner.CurrentSkin != null)
            skinSetter.SetSkin(owner.CurrentSkin);
        mobPool.Deinit();
        (owner, skinSetter) = (null, null);
    }

    public void Prev() => Step(-1);

    public void Next() => Step(1);

    protected override void WhenCreated()
    {
        prevButton.Clicks.Add(Prev);
        nextButton.Clicks.Add(Next);
    }

    protected override void WhenDisabled() => Deinit();

    void Step(int direction)
    {
        if (owner?.Skins is { } skins)
            select?.Invoke(skins[(skins.IndexOf(currentSkin) + direction + skins.Count) % skins.Count].ID);
    }
}
