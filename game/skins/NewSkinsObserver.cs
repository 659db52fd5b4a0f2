namespace Vantor.Game;

/// <summary>Remembers the skins that the player has unlocked but not looked at yet.</summary>
public static class NewSkinsObserver
{
    const string SectionKey = "new_skins";

    static readonly List<Skin> skins = [];

    public static event Action OnChanged;

    /// <summary>In the order in which they became new.</summary>
    public static IReadOnlyList<Skin> Skins => skins;

    static bool IsOwnProfileShown => Player.Active != null && Player.Active.IsCurrent;

    public static bool Contains(Skin skin) => skins.Contains(skin);
    public static bool Contains(int skinId) => skins.Exists(skin => skin.ID == skinId);
    public static int Count() => skins.Count;
    public static int Count(int ownerId) => FindByOwner(ownerId).Count;
    public static List<Skin> FindByOwner(int ownerId) => skins.FindAll(skin => skin.OwnerID == ownerId);

    public static void Add(Skin skin)
    {
        skins.AddOnce(skin);
        OnChanged?.Invoke();
    }

    public static bool Remove(Skin skin) => RaiseIf(skins.Remove(skin));

    /// <summary>Unlike the other changes, this raises no event.</summary>
    public static bool Remove(int skinId) => skins.RemoveAll(skin => skin.ID == skinId) > 0;

    public static bool RemoveByOwner(int ownerId) => RaiseIf(skins.RemoveAll(skin => skin.OwnerID == ownerId) > 0);

    public static void Clear()
    {
        skins.Clear();
        OnChanged?.Invoke();
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Init()
    {
        skins.Clear();
        Unsubscribe();
        Subscribe();
    }

    public static void Subscribe()
    {
        SkinManager.OnSkinUnlocked += OnUnlocked;
        SkinManager.OnSkinLocked += OnNoLongerNew;
        SkinManager.OnSkinActivated += OnNoLongerNew;
        Player.OnUnload += OnUnload;
        PlayerData.SerializationSubscribe<JsonObject>(SectionKey, Serialize, Deserialize);
    }

    public static void Unsubscribe()
    {
        SkinManager.OnSkinUnlocked -= OnUnlocked;
        SkinManager.OnSkinLocked -= OnNoLongerNew;
        SkinManager.OnSkinActivated -= OnNoLongerNew;
        Player.OnUnload -= OnUnload;
        PlayerData.SerializationUnsubscribe(SectionKey);
    }

    static bool RaiseIf(bool hasChanged)
    {
        if (hasChanged)
            OnChanged?.Invoke();
        return hasChanged;
    }

    static void OnUnlocked(Skin skin)
    {
        if (IsOwnProfileShown)
            Add(skin);
    }

    static void OnNoLongerNew(Skin skin)
    {
        if (IsOwnProfileShown)
            Remove(skin);
    }

    static void OnUnload(Player player)
    {
        if (!player.IsCurrent)
            return;
        skins.Clear();
        if (Player.IsQuitting)
            Unsubscribe();
        else
            OnChanged?.Invoke();
    }

    static JsonObject Serialize(Player player) =>
        player.IsCurrent ? new JsonObject { ["ns"] = new JsonArray(skins.ConvertAll(static skin => (object)skin.ID)) } : null;

    static void Deserialize(Player player, JsonObject data)
    {
        if (data == null || !player.IsCurrent)
            return;
        skins.Clear();
        foreach (var saved in data.Get<JsonArray>("ns") ?? [])
            if (ExSystemObject.TryCast(saved, out int id) && SkinManager.Get(player).GetById(id) is { } skin && !skins.Contains(skin))
                skins.Add(skin);
        OnChanged?.Invoke();
    }
}
