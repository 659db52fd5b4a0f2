namespace Vantor.Game;

/// <summary>A reward chest that stands on the map from the end of a quest until the player has opened it, also after a restart.</summary>
public class QuestChest : SceneComponent
{
    [Stored, Description("the name of the quest after which the chest appears")] string quest = "";
    [Stored] Item[] rewards = [];
    [Stored] ChestRewardViewController chest;

    bool isTaken;

    string SaveKey => "chest-" + quest;

    protected override void WhenCreated()
    {
        chest.OnTapDelegate = Take;
        PlayerData.SerializationSubscribe<JsonObject>(SaveKey, Serialize, Deserialize);
        Player.OnLoadFinished += OnLoadFinished;
        QuestManager.OnQuestComplete += OnQuestComplete;
        ChestRewardController.OnFinish += OnFinish;
    }

    protected override void WhenDestroyed()
    {
        PlayerData.SerializationUnsubscribe(SaveKey);
        Player.OnLoadFinished -= OnLoadFinished;
        QuestManager.OnQuestComplete -= OnQuestComplete;
        ChestRewardController.OnFinish -= OnFinish;
    }

    JsonObject Serialize(Player player) => new() { ["taken"] = isTaken };

    void Deserialize(Player player, JsonObject section) => isTaken = section.Get("taken", false);

    void OnLoadFinished(Player player, bool isFirst) => Show(!isTaken && QuestManager.Current.IsComplete(QuestDatabase.Get(quest)));

    void OnQuestComplete(QuestActionsOrder order)
    {
        if (order.OwnerQuest.ObjectName == quest)
            Show(!isTaken);
    }

    void OnFinish(ChestRewardViewController finished)
    {
        if (finished == chest)
            Show(false);
    }

    void Show(bool isShown)
    {
        chest.SceneObject.SetActive(false);
        if (!isShown)
            return;
        chest.Clear();
        chest.SceneObject.SetActive(true);
        chest.Init(rewards);
        chest.Chest.Ready();
    }

    /// <summary>The rewards are paid with the tap, so that closing the game while the lid opens loses nothing.</summary>
    bool Take()
    {
        isTaken = true;
        chest.Chest.NonReady();
        Sound.Play("chest");
        return PlayerItems.Current.AddItems(rewards, null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }
}
