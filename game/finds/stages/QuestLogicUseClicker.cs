using System.ComponentModel;

namespace Vantor.Game;

/// <summary>The objective to take a number of finds.</summary>
public class QuestLogicUseClicker : QuestLogic
{
    [Description("the indexes of the groups whose finds count")]
    public List<int> ClickerTypes = [];

    public int Count = 10;
    public Sprite Icon;
    public StringLocale ClickerName = new("Clickers");
    public StringLocale ClickerHint = new();

    int progress;

    public override void Show()
    {
        var manager = ClickerManager.Instance;
        if (manager == null || ClickerTypes.Count == 0)
            return;
        var found = manager.GetGroupEntities(ClickerTypes, true);
        if (found.Count == 0)
            found = manager.GetGroupEntities(ClickerTypes, false);
        if (found.Count > 0)
            GameCamera.Instance.ShowObject(Root, found);
        else
            manager.StartCoroutine(manager.ShowAppearTimer(manager.FindGroup<ClickerManager.PrefabGroup>(ClickerTypes[0])));
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["p"] = progress;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        progress = _data.Get("p", 0);
    }

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        ClickerManager.OnClicked -= OnClick;
        ClickerManager.OnClicked += OnClick;
    }

    protected override void OnStart()
    {
        if (progress >= Count)
            Complete();
    }

    protected override void Unsubscribe()
    {
        ClickerManager.OnClicked -= OnClick;
        base.Unsubscribe();
    }

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, $"{Language.Get("QuestUseClicker")}: {ClickerName.Tag.CapitalLocalize()}",
        string.IsNullOrEmpty(ClickerHint.Tag) ? null : ClickerHint.Text, Icon, progress, Count);

    bool OnClick(ClickerManager.ClickerGroup group, object clicked, SceneObject source)
    {
        if (!ClickerTypes.Contains(group.Index))
            return true;
        progress++;
        RaiseProgressUpdate();
        OnStart();
        return true;
    }
}
