namespace Vantor.Game;

/// <summary>The objective to own a number of buildings. It counts those that come from an <see cref="EntityBuilder"/>, not those from the shop.</summary>
public class QuestLogicBuild : QuestLogic
{
    public enum Kind
    {
        ByKind = 0,
        ByCategory = 1,
    }

    public Kind SelectionType;
    [Description("the type to build, with ByKind")] public EntityData Data;

    [Vantor.SDK.Category]
    public int Category;

    [Description("a negative number asks for that many more than the player owns when the quest begins")]
    public int Count = 1;

    [Description("a matching building needs no time")]
    public bool AutomaticSpeedUp;

    [Description("buildings that are still under their tent count too")]
    public bool IncludeIncomplete;

    EntityBuildData currentPack;

    string ObjectiveName => SelectionType == Kind.ByCategory ? Category.ToString() : Data == null ? "null" : Data.ObjectName;

    protected override string Autoname() => $"Build: {ObjectiveName}  (Legacy/EntityBuilder)";

    public virtual int GetProgress() => EntityHelper.Count(entity => Matches(entity.EntityData) && (IncludeIncomplete || entity is not EntityBuilder));

    public override void Show()
    {
        if (SelectionType == Kind.ByKind)
            ExItems.RequestShop(Data);
        else if (PlayerEntities.Current.GetEntities<EntityBuilder>(site => Matches(site.Entity)) is { Count: > 0 } sites)
            GameCamera.Instance.ShowObject(OwnerActions, GameCamera.Instance.FindNearest<EntityBuilder>(sites));
        else
            ShopWindow.Show(Category);
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["c"] = Count;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        Count = _data.Get("c", Count);
    }

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        if (Count < 0)
            Count = GetProgress() - Count;
        StopListening();
        EntityBuilder.OnGlobalConfirm += OnConfirmed;
        EntityBuilder.OnGlobalBuilt += CheckCount;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        FindPack();
        CheckPrice();
    }

    protected override void OnStart()
    {
        if (GetProgress() >= Count)
            Complete();
    }

    protected override void OnOwnerEnd() => currentPack = null;

    protected override void Unsubscribe()
    {
        StopListening();
        base.Unsubscribe();
    }

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, $"{"QuestBuild".Localize()}: {ObjectiveName.CapitalLocalize()}",
        (ObjectiveName + "_info").Localize(), SelectionType == Kind.ByKind && Data != null ? Data.Icon : null, GetProgress(), Count);

    bool Matches(EntityData type) => type != null && (SelectionType == Kind.ByKind ? type == Data : type.Category == Category);

    void StopListening()
    {
        EntityBuilder.OnGlobalConfirm -= OnConfirmed;
        EntityBuilder.OnGlobalBuilt -= CheckCount;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
    }

    void OnConfirmed(EntityBuilder site, bool isPaid)
    {
        CheckCount(site, isPaid);
        if (AutomaticSpeedUp && !site.IsDestroyed && Matches(site.Entity))
            site.BuildTimerComplete();
    }

    void CheckCount(EntityBase entity, bool isSuccess)
    {
        if (!Matches(entity.EntityData))
            return;

        // A builder that was declined is still in the store, and must not count.
        if (isSuccess && GetProgress() >= Count)
            Complete();
        currentPack = null;
        RaiseProgressUpdate();
    }

    void OnItemsUpdate(int id, double count, SceneObject source)
    {
        if (currentPack == null)
            FindPack();
        if (currentPack == null || currentPack.Item.id == id)
            CheckPrice();
    }

    void FindPack() => currentPack = Data != null && Data.GetData<ComponentShopData>() is { } shop ? shop.GetPack() : null;

    void CheckPrice() => IsProgressReady = currentPack != null && PlayerItems.Current.CanRemoveItem(currentPack.Item);
}
