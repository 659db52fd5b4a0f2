namespace Cloverfold.Tests;

/// <summary>Plays with construction sites and upgrades in the real valley.</summary>
static class Sites
{
    public static UIConstruction Window => GUIManager.Instance.GetWindow<UIConstruction>();

    public static CCConstructionSite Of(string type) => Valley.Find(type).GetCustomComponent<CCConstructionSite>();

    public static ComponentUpgradesData UpgradesOf(string type) => Valley.Find(type).GetData<ComponentUpgradesData>();

    public static double Capacity(string storage) => PlayerItems.Current.GetStorage(storage).Capacity;

    public static void Supply(IConstructionSite site) => Shortcuts.Supply(site);

    public static void Finish(IConstructionSite site) => Shortcuts.Finish(site);

    /// <summary>Starts the game again or, without a restart, loads the profile into the running game.</summary>
    public static void Load(bool restart)
    {
        if (restart)
            Valley.Reopen();
        else
            Valley.Reload();
    }

    /// <summary>Begins a goal such as "build bakery 1".</summary>
    public static QuestLogic Goal(string phrase) => Lessons.Begin(phrase + ", wait for ever", phrase.Replace(' ', '-')).SceneObject.GetBelow<QuestLogic>();
}
