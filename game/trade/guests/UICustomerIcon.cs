namespace Vantor.Game;

/// <summary>A customer's face in the row. It follows the customer's state, and can be chosen while the customer waits with an order.</summary>
public class UICustomerIcon : GUIItem
{
    public enum EntityMode
    {
        Quest = 0,
        MoveIn = 1,

        /// <summary>It is away, and comes as soon as there is room.</summary>
        Queue = 2,
        Away = 3,
    }

    const float MessageSeconds = 4;

    static readonly int IsSelectedHash = Maths.Hash("IsSelected");

    [Stored] Image customerIcon;
    [Stored] Button selectButton;

    [Stored, MayBeLeftOut, Description("has the flag IsSelected")]
    Animator animator;

    [Stored, Description("shown when the customer has been served often enough for its bonus")]
    SceneObject dailyTasksCompleted;

    [Stored, Description("its modes are Quest, MoveIn, Queue and Away, in this order")] ModeSwitcher modeSwitcher;

    EntityCustomer owner;
    bool isSelected;

    public event Action<EntityNPC> OnSelected;
    public event Action<EntityNPC, EntityState> OnStateChanged;

    public EntityCustomer CurrentEntity => owner;

    public EntityMode Mode
    {
        get => (EntityMode)modeSwitcher.Mode;
        set => modeSwitcher.Mode = (int)value;
    }

    public bool IsSelected
    {
        get => isSelected;
        set
        {
            isSelected = value;
            animator.SetBool(IsSelectedHash, value);
        }
    }

    public void Init(EntityCustomer _entity, bool _isSelected)
    {
        Unsubscribe();
        if (_entity == null)
        {
            Deinit();
            return;
        }
        owner = _entity;
        Init();
        modeSwitcher.ResetMode();
        OnCustomerStateChanged(owner, owner.CurrentEntityState);
        if (!IsInitialized)
            return;
        IsSelected = _isSelected;
        customerIcon.Sprite = owner.EntityData.Icon;
        customerIcon.SceneObject.SetActive(customerIcon.Sprite != null);
        owner.OnStateChangedEvent += OnCustomerStateChanged;
    }

    public override void Deinit()
    {
        base.Deinit();
        SceneObject.SetActive(false);
    }

    protected override void WhenCreated() => selectButton.Clicks.Add(OnSelect);

    protected override void WhenDisabled() => Unsubscribe();

    void Unsubscribe()
    {
        if (!ReferenceEquals(owner, null))
            owner.OnStateChangedEvent -= OnCustomerStateChanged;
        Clocks.OnTick -= OnTimerTick;
    }

    void OnCustomerStateChanged(EntityBase _entity, EntityState _state)
    {
        Clocks.OnTick -= OnTimerTick;
        dailyTasksCompleted.SetActive(owner.TasksCurrent >= owner.TasksToBonus);
        switch (_state)
        {
            case EntityState.AWAY or EntityState.MOVE_OUT or EntityState.MOVE_OUT_SAD:
                Mode = EntityMode.Away;
                Clocks.OnTick += OnTimerTick;
                OnTimerTick();
                break;
            case EntityState.MOVE_IN:
                Mode = EntityMode.MoveIn;
                break;
            case EntityState.QUEST or EntityState.ATTACK when owner.HasWish:
                Mode = EntityMode.Quest;
                break;
            default:
                Deinit();
                return;
        }
        OnStateChanged?.Invoke(owner, _state);
    }

    void OnTimerTick()
    {
        if (owner.NextTime > Clocks.time)
            return;
        Mode = EntityMode.Queue;
        Clocks.OnTick -= OnTimerTick;
    }

    void OnSelect()
    {
        if (Mode != EntityMode.Quest)
            SoaringText.ShowAnchored(WhenItComes(), MessageSeconds, (RectTransform)Transform);
        else if (!isSelected)
        {
            IsSelected = true;
            OnSelected?.Invoke(owner);
        }
    }

    string WhenItComes() => Mode switch
    {
        EntityMode.Away => Language.Get("guests_back", Language.SecToTime(owner.NextTime - Clocks.time)),
        EntityMode.Queue when CustomerSpawner.ActivePool.Count >= CustomerSpawner.MaxCustomers => "guests_room".Localize(),
        _ => "guests_soon".Localize(),
    };
}
