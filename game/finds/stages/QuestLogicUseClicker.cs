namespace Vantor.Game;

/// <summary>The objective to take a number of finds.</summary>
public class QuestLogicUseClicker : QuestLogicCounted
{
    [Description("the indexes of the groups whose finds count")]
    public List<int> ClickerTypes = [];

    public int Count = 10;
    public Sprite Icon;
    public StringLocale ClickerName = new("Clickers");
    public StringLocale ClickerHint = new();

    protected override int Goal => Count;

    public override void Show()
    {
        if (ClickerManager.Instance != null && ClickerTypes.Count > 0)
            ClickerManager.Instance.ShowFinds(Root, ClickerTypes);
    }

    protected override void Listen() => ClickerManager.OnClicked += OnClick;

    protected override void StopListening() => ClickerManager.OnClicked -= OnClick;

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, $"{"QuestUseClicker".Localize()}: {ClickerName.Tag.CapitalLocalize()}",
        string.IsNullOrEmpty(ClickerHint.Tag) ? null : ClickerHint.Text, Icon, Progress, Count);

    bool OnClick(ClickerManager.ClickerGroup group, object clicked, SceneObject source)
    {
        if (ClickerTypes.Contains(group.Index))
            Advance();
        return true;
    }
}
