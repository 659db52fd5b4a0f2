namespace Vantor.SDK;

public partial class UIActiveQuestList
{
    /// <summary>The quests that other scenes have saved. Each is loaded into an inactive copy of its acts, so that the template stays as it is.</summary>
    public sealed class OtherScenesInfo : IEnumerable<QuestActionsOrder>, IDisposable
    {
        readonly Dictionary<string, List<QuestActionsOrder>> quests = [];

        public OtherScenesInfo()
        {
            foreach (var (scene, text) in CollectOtherSceneQuests())
                try
                {
                    DeserializeOtherSceneQuests(scene, text);
                }
                catch (Exception e)
                {
                    EngineLog.Exception(e);
                }
        }

        public static IEnumerable<(string Scene, string Text)> CollectOtherSceneQuests() => SavedSceneQuests.Sections();

        public void DeserializeOtherSceneQuests(string scene, string text)
        {
            var orders = quests.GetOrNew(scene);
            foreach (var list in SavedSceneQuests.ReadLists(text))
                foreach (var (quest, state) in list)
                {
                    orders.Add(quest.Order.SceneObject.Clone(null, active: false).Get<QuestActionsOrder>());
                    orders[^1].Deserialize(state);
                }
        }

        public void Dispose()
        {
            foreach (var order in this)
                if (order != null)
                    Destroy(order.SceneObject);
            quests.Clear();
        }

        public IEnumerator<QuestActionsOrder> GetEnumerator()
        {
            foreach (var orders in quests.Values)
                foreach (var order in orders)
                    yield return order;
        }

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
