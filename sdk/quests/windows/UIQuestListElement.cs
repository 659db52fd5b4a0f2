namespace Vantor.SDK;

/// <summary>A cell of a <see cref="UIQuestListScroller"/>. Its animator places it by the parameter "position", which goes from 0 to 1.</summary>
public class UIQuestListElement : CarouselCell<BDQuest, QuestListContext>, IPointerClick, IViewModel
{
    static readonly int Scroll = Maths.Hash("position");

    [Description("the view model that shows the quest")]
    public SceneComponent BoundComponent;

    [Stored] Animator animator;

    public BDBool IsSelected { get; } = new();

    public override void Initialize()
    {
        animator.Speed = 0;
        Context.OnCellSelected += index => IsSelected.Value = index == Index;
    }

    public override void UpdateContent(BDQuest item)
    {
        IsSelected.Value = Index == Context.SelectedIndex;
        if (BoundComponent != null)
            ((IBindableViewModel<BDQuest>)BoundComponent).DataContext = item;
    }

    public override void UpdatePosition(float position)
    {
        animator.SetFloat(Scroll, position);
        animator.Advance(0);
    }

    public void Select() => Context.OnCellClicked?.Invoke(Index);

    public void OnPointerClick(PointerEvent e)
    {
        if (!e.Dragging)
            Select();
    }
}
