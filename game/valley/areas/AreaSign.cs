/*
 * Apply redraws the whole sign from the current state of its owner and the player; the rest mostly
 * decides when that happens: on creation, a level-up, the start of a timer or a change of
 * language. The events are static, so WhenDisabled must drop each subscription that WhenEnabled
 * took, or a disabled sign would still be called.
 */
namespace Vantor.Game;

/// <summary>The signpost in a locked area. It shows the level that is still needed, and from that level on the price.</summary>
public sealed class AreaSign : AreaPrefabTag, __ILanguageReciever
{
    [Stored, Description("has the modes level, neighbours, price and hidden")] ModeSwitcher looks;

    [Stored] Text level, coins;

    [Stored, Description("the icons of what else the area costs")] Image[] materials = [];

    WalkBarrier barrier;

    public override void Init()
    {
        base.Init();
        barrier = SceneObject.GetComponentForced<WalkBarrier>();
        // Apply returns early while there is no player, and the barrier then stays off.
        barrier.Enabled = false;
        barrier.Surround(Transform.Position);
        Apply();
    }

    public override void Apply()
    {
        if (Player.Current == null)
            return;
        // It blocks the way only until the timer is started, not until the area is open.
        if (barrier != null)
            barrier.Enabled = !Owner.Unlocked && Owner.UnlockFinishTime <= 0;
        level.text = Language.Get("area_sign_level", [Owner.Level.ToString()]);
        var others = Owner.Price.FindAll(static item => item.id != Item.CoinID);
        coins.text = (Owner.Price.Find(static item => item.id == Item.CoinID)?.Count ?? 0).ToStringShortened();
        for (var i = 0; i < materials.Length; i++)
        {
            materials[i].SceneObject.SetActive(i < others.Count);
            if (i < others.Count)
                materials[i].Sprite = others[i].Icon;
        }
        // The first match wins: for an area of level 5, a player of level 4 sees "level" even if a
        // neighbour is open. From level 5 on, EnabledForOpen decides between "price" and
        // "neighbours".
        looks.SetMode(Owner.Unlocked || Owner.UnlockFinishTime > 0 ? "hidden" : Player.Current.level < Owner.Level ? "level" : Owner.EnabledForOpen ? "price" : "neighbours");
    }

    public void ChangedLanguage(LanguageCode _code) => Apply();

    protected override void WhenCreated() => Init();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        Player.OnLevelUp += OnLevelUp;
        Area.OnTimerBegin += OnTimerBegin;
        AreaManager.OnAreaSelected += Hop;
        LanguageReciever.Add(this);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Player.OnLevelUp -= OnLevelUp;
        Area.OnTimerBegin -= OnTimerBegin;
        AreaManager.OnAreaSelected -= Hop;
        LanguageReciever.Remove(this);
    }

    void OnLevelUp(Player player) => Apply();
    void OnTimerBegin(Area area) => Apply();

    void Hop(Area selected)
    {
        // The event reports whichever area was tapped, so other signs stay still.
        if (selected == Owner)
            TweenScaleMulti.Begin(SceneObject, 0.35f, Vector3.One, Vector3.One, new(1.1f, 0.85f, 1.1f), new(0.95f, 1.1f, 0.95f), Vector3.One);
    }
}
