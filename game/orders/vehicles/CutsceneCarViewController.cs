/*
 * Shows or hides a car for the entity passed to Init. Init sets the first state from the quest's
 * progress and the repair data, after which the quest and repair events update it until the
 * component is destroyed.
 */
namespace Vantor.Game;

/// <summary>Shows a vehicle beside a broken building, from the end of a quest until the repair.</summary>
public class CutsceneCarViewController : SceneComponent, IEntityView
{
    [Stored, Id(typeof(QuestDatabase)), Description("the car shows once this quest is complete")] int carIntroQuest = -1;
    [Stored] SceneObject car;

    EntityBase owner;

    public void Init(EntityBase _base, EntityData _data)
    {
        // Init may run again for another entity, and without this the handlers would be subscribed
        // twice.
        Unsubscribe();
        owner = _base;
        if (owner == null)
            return;
        QuestManager.OnQuestComplete += OnQuestComplete;
        ComponentRepairable.OnRepaired += OnRepaired;
        Show(QuestManager.Active.IsComplete(QuestDatabase.Get(carIntroQuest)));
    }

    protected override void WhenDestroyed() => Unsubscribe();

    /// <summary>
    /// An entity without repair data counts as not repaired, so its car shows once the quest is
    /// complete.
    /// </summary>
    void Show(bool isIntroduced) => car.SetActive(isIntroduced && owner.GetData<ComponentRepairableData>() is not { IsRepaired: true });

    void OnRepaired(EntityBase repaired)
    {
        if (repaired == owner)
            Show(false);
    }

    void OnQuestComplete(QuestActionsOrder order)
    {
        if (order.OwnerQuest != null && order.OwnerQuest.ID == carIntroQuest)
            Show(true);
    }

    void Unsubscribe()
    {
        QuestManager.OnQuestComplete -= OnQuestComplete;
        ComponentRepairable.OnRepaired -= OnRepaired;
    }
}
