namespace Vantor.Game;

/// <summary>A site that designers put into a scene and that is finished once. It is saved inside the <see cref="Event"/> on its object or above it.</summary>
public class ConstructionSite : SceneComponent, IConstructionSite, ISerializedInEvent
{
    public const string SaveKey = "cnst";

    [Stored, Description("names the payment for a speed-up in the statistics")]
    string paymentTag = "construct";

    [Stored, Description("a further condition for building; may be left out")] ICondition additionConditions;

    SceneConstructionProcess process;
    Moment endTime;

    /// <summary>Raised when it has read a profile.</summary>
    public event Action OnRestored;

    [field: Stored, Description("in seconds")] public int BuildDuration { get; private set; }
    [field: Stored] public List<Item> Price { get; private set; } = [];
    [field: Stored, Description("what the player has handed in so far")] public List<Item> DepositedItems { get; private set; } = [];
    [field: Stored] public List<Item> BuildRewards { get; private set; } = [];
    [field: Stored] public string Description { get; private set; }
    [field: Stored] public int NeededPlayerLevel { get; private set; }
    [field: Stored] public Sprite Icon { get; private set; }
    [field: Stored] public string Title { get; private set; }

    public bool Repaired { get; private set; }
    public long EndTime => endTime;
    public bool UnderConstruction { get; private set; }
    public IConstructionProcess Process => process ??= CreateProcess();
    public bool AdditionalConditionsComplete => additionConditions?.IsTrue ?? true;
    public SceneObject ViewSceneObject => SceneObject;
    public bool CanBuildMore => !Repaired;
    public bool IsUpgradeable => false;
    public string Key => SaveKey;

    public int GetBuildingLevel() => Repaired ? 1 : 0;

    public JsonObject Serialize() => this.WriteProgress() is { Count: > 0 } data ? data : null;

    public void Deserialize(JsonObject data)
    {
        Delay.RemoveQueue(this);
        (DepositedItems, endTime, Repaired) = ExConstructionSite.ReadProgress(data);
        UnderConstruction = endTime > 0;
        OnRestored?.Invoke();
    }

    protected override void WhenStarted()
    {
        additionConditions?.Init();
        Player.OnLoadFinished += Resume;
        if (Player.Current != null && Player.Current.IsLoaded)
            Resume(Player.Current, false);
    }

    protected override void WhenDestroyed()
    {
        Player.OnLoadFinished -= Resume;
        additionConditions?.DeInit();
        process?.Dispose();
    }

    void Resume(Player player, bool isFirstLoad)
    {
        ConstructionSites.Add(this);
        Process.CheckTime();
    }

    SceneConstructionProcess CreateProcess()
    {
        var created = new SceneConstructionProcess(this, paymentTag);
        created.OnSpendDepositedItems += items => DepositedItems = items;
        created.OnConstructionStarted += () => (UnderConstruction, endTime) = (true, Clocks.time + BuildDuration);
        created.OnClearConstructionData += () => (UnderConstruction, endTime) = (false, 0);
        created.OnRepair += () => Repaired = true;
        created.OnSpeedUp += () =>
        {
            endTime = Clocks.time;
            created.CheckTime();
        };
        return created;
    }
}
