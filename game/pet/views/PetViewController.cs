namespace Vantor.Game;

/// <summary>A part of a pet's view that is awake while the pet is repaired and in a state of class T.</summary>
public abstract class PetViewController<T> : SceneComponent, IEntityView where T : PetState
{
    [Stored] protected Animator animator;

    protected EntityPet owner;
    protected T state;
    protected BubbleIcon bubble;

    public bool IsActive { get; private set; }
    public BubbleNode BubbleNode => owner == null ? null : owner.BubbleNode;

    public virtual void Init(EntityBase entity, EntityData data)
    {
        if (entity == null || !Player.Active.IsCurrent)
            return;
        Release();
        owner = entity as EntityPet;
        if (owner == null)
            return;
        EntityPet.OnPetStateChanged += OnPetStateChanged;
        ComponentRepairable.OnRepaired += OnRepaired;
        state = owner.GetState<T>();
        OnPetStateChanged(owner, owner.ActiveState);
    }

    void IEntityView.DeInit(EntityBase entity, EntityData data) => Release();

    protected override void WhenDestroyed() => Release();

    protected virtual void Activate()
    {
        IsActive = true;
        GUIManager.OnWindowOpened += OnWindowOpened;
        GUIManager.OnWindowClosed += OnWindowClosed;
    }

    protected virtual void Deactivate()
    {
        IsActive = false;
        GUIManager.OnWindowOpened -= OnWindowOpened;
        GUIManager.OnWindowClosed -= OnWindowClosed;
        HideBubble(false);
    }

    protected virtual void OnWindowOpened(WindowBase window)
    {
        if (BubbleNode != null)
            BubbleNode.SetHidden(true);
    }

    protected virtual void OnWindowClosed(WindowBase window)
    {
        if (bubble != null && BubbleNode != null && WindowBase.Opened.Count == 0)
            BubbleNode.UpdateHidden();
    }

    protected void InitBubble(string key, BubbleType bubbleType, Sprite icon)
    {
        if (BubbleNode == null)
            return;
        bubble = BubbleNode.GroupAdd(key).AddPrefab<BubbleIcon>(bubbleType).Init(icon);
        ShowBubble();
    }

    protected void ShowBubble()
    {
        if (bubble == null)
            return;
        BubbleNode.UpdateHidden();
        bubble.Show();
    }

    protected void HideBubble(bool force)
    {
        if (bubble != null && force)
            bubble.SceneObject.SetActive(false);
        else if (bubble != null)
            bubble.Hide();
        bubble = null;
    }

    void OnPetStateChanged(EntityPet pet, PetState newState)
    {
        if (pet != owner)
            return;
        var isWanted = owner.ActiveState is T && owner.IsRepaired;
        if (isWanted)
            state = (T)owner.ActiveState;
        if (isWanted && !IsActive)
            Activate();
        else if (!isWanted && IsActive)
            Deactivate();
    }

    void OnRepaired(EntityBase entity) => OnPetStateChanged(entity as EntityPet, null);

    void Release()
    {
        EntityPet.OnPetStateChanged -= OnPetStateChanged;
        ComponentRepairable.OnRepaired -= OnRepaired;
        if (IsActive)
            Deactivate();
    }
}
