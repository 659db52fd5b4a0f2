namespace Vantor.Game;

/// <summary>A find that belongs to a group of the <see cref="ClickerManager"/>, which pays for the tap.</summary>
public class ClickerObject : ClickerObjectBase, IClickable
{
    /// <summary>All enabled finds, including those that have been taken and are still shrinking.</summary>
    public static readonly List<ClickerObject> Existing = new(20);

    [Sound] public string soundOnCollect = "";

    [Description("it can be taken in a friend's game too")]
    public bool ClickableForOtherPlayer;

    [Description("the index of its group when it is placed by hand")]
    public int defaultGroupIndex;

    public static event Action<ClickerObject> OnSpawn, OnCollect;
    public event Action OnCollectThis;

    public ClickerManager.PrefabGroup Group
    {
        get => field ?? (ClickerManager.Instance == null ? null : ClickerManager.Instance.FindGroup<ClickerManager.PrefabGroup>(defaultGroupIndex));
        set;
    }

    public ClickerManager.ClickerObjectInfo Info { get; set; }
    public ClickerArea Area { get; set; }

    /// <summary>The box in which it was placed.</summary>
    public Bounds SpawnArea { get; set; }

    public void Init(ClickerManager.PrefabGroup group, ClickerManager.ClickerObjectInfo info, ClickerArea area, Bounds spawnBox)
    {
        (Group, Info, Area, SpawnArea) = (group, info, area, spawnBox);
        OnInit();
        OnSpawn?.Invoke(this);
    }

    public virtual void OnTap()
    {
        if (IsClickable)
            Collect();
    }

    /// <summary>Returns false when it may not be taken. One without a group gives nothing.</summary>
    public bool Collect()
    {
        if ((!ClickableForOtherPlayer && !Player.Active.IsCurrent) || (Group != null && !ClickerManager.Instance.DoClick(this)))
            return false;
        OnCollected();
        OnCollectThis?.Invoke();
        OnCollect?.Invoke(this);
        Sound.Play(soundOnCollect);
        return true;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        Existing.Add(this);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Existing.Remove(this);
    }
}
