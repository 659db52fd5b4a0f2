namespace Vantor.Game;

/// <summary>Lets citizens ask for one unit each of goods that the player holds. Their requests pay nothing.</summary>
public class TutorialActionGiveQuest : TutorialAction
{
    [Description("the class of the player's task module")]
    public TypeSerialized QuestType = new(typeof(Tasks));

    [Description("how many requests are wanted; open premade orders count too")]
    public int RequiredQuests = 1;

    [Category, Description("the category of the goods")]
    public int RandomQuestCategory;

    protected override void Begin()
    {
        if (QuestType.Type == typeof(Tasks))
            Give(Tasks.Current);
        Complete();
    }

    void Give(Tasks tasks)
    {
        var pool = PlayerItems.Current.GetItems(item => item.Count > 0 && item.Data.Category == RandomQuestCategory).ConvertAll(static item => item.Clone());
        var missing = RequiredQuests - tasks.ActiveQuests.FindAll(static quest => quest is PremadeQuest).Count;
        var citizens = PlayerEntities.Current.GetEntities<EntityCitizen>(static citizen => citizen.Quest is not PremadeQuest);
        citizens.Sort(static (one, other) => (one.Quest == null).CompareTo(other.Quest == null));
        for (var i = 0; i < missing && i < citizens.Count && pool.Count > 0; i++)
        {
            var goods = pool.GetRandom();
            if (--goods.Count <= 0)
                pool.Remove(goods);
            var quest = new QuestInfo { Tasks = [new QuestTask(goods.Data, 1)] };
            tasks.AddQuest(quest);
            citizens[i].GiveQuest(quest);
        }
    }
}
