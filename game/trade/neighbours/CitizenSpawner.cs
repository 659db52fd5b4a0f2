namespace Vantor.Game;

/// <summary>Puts one character of each kind on the map when the player's level, quests and buildings allow it.</summary>
public class CitizenSpawner : SceneComponent
{
    [Stored] MobKind[] mobs = [];
    [Stored] bool isEnabled = true;

    readonly List<EntityBase> existing = [];
    Coroutine loading;

    public static CitizenSpawner Instance { get; private set; }

    /// <summary>Switching it off removes its characters until the next level or load.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value)
                return;
            isEnabled = value;
            if (value)
                DoSpawn(Player.Active);
            else
                CleanupMobs();
        }
    }

    public static List<MobKind> FilterMobs(Player player, MobKind[] list) => [.. Array.FindAll(list, kind => player.level >= kind.Level
        && Array.TrueForAll(kind.NeededQuests, quest => QuestManager.Get(player).IsComplete(QuestDatabase.Get(quest)))
        && Array.TrueForAll(kind.PlayerGot, type => PlayerEntities.Get(player).GetEntity(type) != null))];

    public void DoSpawn(Player player) => this.StartCoroutine(MobSpawnRoutine(player), ref loading);

    public void CleanupMobs()
    {
        this.StopCoroutine(ref loading);
        foreach (var entity in existing)
            entity.Destroy();
        existing.Clear();
    }

    protected override void WhenCreated()
    {
        Instance = this;
        Player.OnBeforeLoad += OnBeforeLoad;
        Player.OnAfterLoaded += OnAfterLoaded;
        Player.OnLevelUp += SpawnNewcomers;
        QuestManager.OnQuestComplete += OnQuestComplete;
    }

    protected override void WhenDestroyed()
    {
        Player.OnBeforeLoad -= OnBeforeLoad;
        Player.OnAfterLoaded -= OnAfterLoaded;
        Player.OnLevelUp -= SpawnNewcomers;
        QuestManager.OnQuestComplete -= OnQuestComplete;
    }

    // The load itself destroys the characters, and ends the scene of the story that has sent them home.
    void OnBeforeLoad(Player player, bool isFirst)
    {
        isEnabled = true;
        this.StopCoroutine(ref loading);
        existing.Clear();
    }

    void OnAfterLoaded(Player player, bool isFirst) => DoSpawn(player);

    void OnQuestComplete(QuestActionsOrder quest) => SpawnNewcomers(Player.Active);

    // While it is off, the neighbours belong to a scene of the story, and must not walk away from there.
    void SpawnNewcomers(Player player)
    {
        if (isEnabled)
            DoSpawn(player);
    }

    IEnumerator MobSpawnRoutine(Player player)
    {
        yield return Yield.Seconds(1);
        existing.RemoveAll(static entity => entity.IsDestroyed);
        if (player == null)
            yield break;
        foreach (var kind in FilterMobs(player, mobs).Shuffle())
            if (player != null && CreateMob(kind, PlayerEntities.Get(player)))
                yield return Yield.Seconds(Dice.Range(1f, 4f));
    }

    /// <summary>A character that a lesson has left standing starts to walk. Returns false when it walks already.</summary>
    bool CreateMob(MobKind kind, PlayerEntities store)
    {
        var entity = store.GetEntity(kind.Entity);
        if (entity == null)
        {
            entity = EntityBase.Create(kind.Entity, StandingRoom.Near(kind.HomePoint), null, store);
            Effects.Play(entity.Position, "Puff");
        }
        else if (existing.Contains(entity))
            return false;
        existing.Add(entity);
        entity.StateChange(EntityState.MOVE);
        return true;
    }

    public class MobKind
    {
        public EntityData Entity;

        [Description("the player's level from which it appears")]
        public int Level = 1;

        [Id(typeof(QuestDatabase)), Description("all of these must be complete")]
        public int[] NeededQuests = [];

        [Description("the player must have an entity of each of these types")]
        public EntityData[] PlayerGot = [];

        [Description("where it appears")]
        public Vector3 HomePoint;
    }
}
