/*
 * Turns an entity's temporary flag, its completion and its site's work into one ConstructionState
 * for the views, and passes taps to the site. Init binds the owner, its map data and its site, if
 * any; later events lead to CheckState, which sets the state through SetMode. Taps are taken while
 * there is work and released some time after the state returns to Normal. Unsubscribe undoes the
 * binding, so Init can run again.
 */
namespace Vantor.Game;

/// <summary>Works out how an entity's site looks, and takes the taps on the entity for as long as the site needs them.</summary>
public class ConstructionSiteStateController : SceneComponent, IEntityView, IViewModel
{
    const float ReleaseDelay = 1;

    ComponentMapObjectData map;
    CCConstructionSite site;

    public BDEnum<ConstructionState> State { get; } = new(ConstructionState.Normal);
    public EntityBase Owner { get; private set; }

    public void Init(EntityBase _base, EntityData _data)
    {
        if (_base == null)
            return;
        // This has to run before Owner, map and site change, because it detaches from the old
        // ones.
        Unsubscribe();
        Owner = _base;
        map = Owner.GetData<ComponentMapObjectData>();
        if (map == null)
        {
            EngineLog.Error("empty ComponentMapObjectData on " + ObjectName, this);
            return;
        }
        site = Owner.GetCustomComponent<CCConstructionSite>();
        if (site != null)
        {
            site.Process.OnConstructionStarted += OnConstructionStarted;
            site.Process.OnReadyForComplete += CheckState;
            site.Process.OnComplete += CheckState;
        }
        EntityBase.OnTemporaryFlagChanged += OnTemporaryChanged;
        // The second condition covers a finished building whose site is still running a timer.
        // Without a site it is false.
        if (!Owner.isComplete || site?.EndTime > 0)
            TakeTaps();
        CheckState();
    }

    public void DeInit(EntityBase _base, EntityData _data) => Unsubscribe();

    /// <summary>
    /// The order matters: a temporary entity is Installing whatever its site says, and only an
    /// unfinished one with a site asks for the work state.
    /// </summary>
    public void CheckState() =>
        SetMode(Owner.IsTemporary ? ConstructionState.Installing : site == null || Owner.isComplete ? ConstructionState.Normal : site.GetWorkState());

    protected override void WhenDestroyed() => Unsubscribe();

    void SetMode(ConstructionState state)
    {
        State.Value = state;
        // The tap that finished the site is often followed by a second one, which should not open the building's window.
        if (state == ConstructionState.Normal)
            Delay.CallIn(ReleaseTaps, ReleaseDelay, this);
    }

    bool OnTap(bool isCurrentPlayer)
    {
        if (!isCurrentPlayer)
            return true;
        if (site != null && (site.EndTime > 0 || !Owner.isComplete))
            site.AnswerTap();
        // With a site the answer is true even when no work is left, as for a second tap within
        // ReleaseDelay.
        return site != null;
    }

    void OnConstructionStarted()
    {
        // Taps may have been released since the last work ended.
        TakeTaps();
        CheckState();
    }

    void OnTemporaryChanged(EntityBase entity, bool isTemporary)
    {
        if (entity == Owner)
            CheckState();
    }

    void TakeTaps()
    {
        // Removing first keeps a single subscription, since both Init and a construction start
        // come here.
        map.OnSelectFirst -= OnTap;
        map.OnSelectFirst += OnTap;
    }

    void ReleaseTaps()
    {
        // New work may have begun during the delay. Its EndTime is then above 0, and the taps stay
        // with the site.
        if (map != null && site is not { EndTime: > 0 })
            map.OnSelectFirst -= OnTap;
    }

    void Unsubscribe()
    {
        // A pending release would otherwise take the taps from the entity that Init binds next.
        Delay.CancelCallIn(this);
        EntityBase.OnTemporaryFlagChanged -= OnTemporaryChanged;
        if (map != null)
            map.OnSelectFirst -= OnTap;
        if (site == null)
            return;
        site.Process.OnConstructionStarted -= OnConstructionStarted;
        site.Process.OnReadyForComplete -= CheckState;
        site.Process.OnComplete -= CheckState;
        site = null;
    }
}
