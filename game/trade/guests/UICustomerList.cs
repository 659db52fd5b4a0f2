namespace Vantor.Game;

/// <summary>The row of all customers: who waits, who is on the way and who is away.</summary>
public class UICustomerList : SceneComponent
{
    [Stored] GUIList customerList;

    [Stored, Description("the seconds between two icons appearing")]
    float showCustomerDelay = 0.2f;

    [Stored, Description("the states that are listed, in their order")]
    EntityState[] statesFilter = [EntityState.ATTACK, EntityState.QUEST, EntityState.MOVE_IN, EntityState.AWAY, EntityState.MOVE_OUT_SAD, EntityState.MOVE_OUT];

    EntityCustomer currentCustomer;
    Action<EntityNPC> selectAction;
    List<EntityCustomer> customers;

    public void Init(EntityNPC _currentCustomer, Action<EntityNPC> _selectAction)
    {
        StopAllCoroutines();
        (currentCustomer, selectAction) = (_currentCustomer as EntityCustomer, _selectAction);
        customers = PlayerEntities.Current.GetEntities<EntityCustomer>(customer => GetIndexInFilter(customer.CurrentEntityState) < statesFilter.Length);
        customers.Sort(CompareCustomersByState);
        StartCoroutine(InitCustomerList());
    }

    protected override void WhenDisabled() => StopAllCoroutines();

    IEnumerator InitCustomerList()
    {
        customerList.Clear();
        for (var i = 0; i < customers.Count; i++)
        {
            var icon = customerList.GetItem<UICustomerIcon>(i);
            icon.Init(customers[i], customers[i] == currentCustomer);
            icon.OnSelected -= OnCustomerSelected;
            icon.OnSelected += OnCustomerSelected;
            yield return Yield.Seconds(showCustomerDelay);
        }
    }

    void OnCustomerSelected(EntityNPC _selectedEntity)
    {
        currentCustomer = _selectedEntity as EntityCustomer;
        selectAction(_selectedEntity);
        foreach (UICustomerIcon icon in customerList)
            icon.IsSelected = icon.CurrentEntity == _selectedEntity;
    }

    int CompareCustomersByState(EntityCustomer _entityA, EntityCustomer _entityB) =>
        _entityA.CurrentEntityState == EntityState.AWAY && _entityB.CurrentEntityState == EntityState.AWAY
            ? _entityA.NextTime.CompareTo(_entityB.NextTime)
            : GetIndexInFilter(_entityA.CurrentEntityState).CompareTo(GetIndexInFilter(_entityB.CurrentEntityState));

    int GetIndexInFilter(EntityState _entityState) => Array.IndexOf(statesFilter, _entityState) is >= 0 and var index ? index : statesFilter.Length;
}
