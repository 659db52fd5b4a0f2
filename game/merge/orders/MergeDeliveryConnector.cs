namespace Vantor.Game;

/// <summary>Knows which delivery building takes the orders of which merge board, and announces it when that board opens.</summary>
public class MergeDeliveryConnector : SceneComponent
{
    [Stored] MergeDeliveryPair[] pairs = [];

    UIMerge mergeWindow;

    /// <summary>The merge window has opened on a board that has orders.</summary>
    public static event Action<EntityDelivery> OnLoadDeliveryData;

    public static MergeDeliveryConnector Instance { get; private set; }

    /// <summary>The delivery of the last opened board that has one.</summary>
    public EntityDelivery CurrentDelivery { get; private set; }

    /// <summary>Where the player finds the orders of an entity: its merge board if it is paired with one, or else the entity itself.</summary>
    public static EntityBase PlaceOf(EntityBase giver) =>
        Instance != null && Array.Find(Instance.pairs, pair => pair.Init() && pair.DeliveryPair == giver) is { } found ? found.MergeContextPair : giver;

    public void UpdatePair()
    {
        foreach (var pair in pairs)
        {
            if (!pair.Init() || pair.MergeContextPair != mergeWindow.Context)
                continue;
            CurrentDelivery = pair.DeliveryPair;
            OnLoadDeliveryData?.Invoke(CurrentDelivery);
        }
    }

    protected override void WhenStarted()
    {
        if (Instance != null && Instance != this)
            Destroy(Instance);
        Instance = this;
        Player.OnLoadFinished += Init;
        if (Player.Current != null && Player.Current.IsLoaded)
            Init(Player.Current, false);
    }

    protected override void WhenDestroyed()
    {
        Player.OnLoadFinished -= Init;
        ReleaseWindow();
    }

    void Init(Player player, bool isFirstLoad)
    {
        ReleaseWindow();
        mergeWindow = UIMerge.Find(null);
        if (mergeWindow == null)
            EngineLog.Error("[MergeDeliveryConnector] Нет подключения к окну мержа при инициализации", this);
        else
            mergeWindow.OnThisOpened += UpdatePair;
    }

    void ReleaseWindow()
    {
        if (mergeWindow != null)
            mergeWindow.OnThisOpened -= UpdatePair;
    }

    public class MergeDeliveryPair
    {
        [Id(typeof(EntityDatabase))] public int MergeContextId = -1, DeliveryId = -1;

        public MergeContext MergeContextPair { get; private set; }
        public EntityDelivery DeliveryPair { get; private set; }

        /// <summary>It turns false by itself when a load destroys the entities.</summary>
        public bool IsInitialized => MergeContextPair != null && !MergeContextPair.IsDestroyed && DeliveryPair != null && !DeliveryPair.IsDestroyed;

        /// <summary>Looks both entities up unless they are known, and returns whether both exist.</summary>
        public bool Init()
        {
            if (IsInitialized)
                return true;
            MergeContextPair = MergeContext.Find(EntityDatabase.Get(MergeContextId));
            DeliveryPair = PlayerEntities.Current.GetEntity(EntityDatabase.Get(DeliveryId)) as EntityDelivery;
            return IsInitialized;
        }
    }
}
