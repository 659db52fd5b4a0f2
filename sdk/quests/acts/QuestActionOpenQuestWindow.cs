namespace Vantor.SDK;

/// <summary>Opens the quest window on its own quest and waits until the player closes it.</summary>
public class QuestActionOpenQuestWindow : TutorialAction
{
    WindowBase UI;

    protected override void Begin()
    {
        if (Root is not QuestActions act)
        {
            EngineLog.Warning("Cannot open quest window from normal tutorial.", this);
            Complete();
            return;
        }
        var window = QuestsInterface.Find();
        UI = window as WindowBase;
        if (UI == null)
        {
            Complete();
            return;
        }
        GameCamera.Allow(this, GameCamera.Restrictions.UI);
        UI.OnThisClosed += OnUIClose;
        window.Open(act.Orders, false);
        if (!UI.IsOpened)
            GiveUp("the quest window does not open");
    }

    protected override void End()
    {
        GameCamera.Disallow(this);
        if (UI != null)
            UI.OnThisClosed -= OnUIClose;
    }

    void OnUIClose() => Complete();
}
