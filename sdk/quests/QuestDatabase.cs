namespace Vantor.SDK;

public class QuestDatabase : Database<QuestDatabase, QuestData, QuestDatabase.CategorySettings>
{
    public class CategorySettings : Settings
    {
        [Description("the steps that every quest of the category runs; $name, $giver, $collect, $start, $goals, $scene and $finish come from the quest")]
        public DataNode script;
    }
}
