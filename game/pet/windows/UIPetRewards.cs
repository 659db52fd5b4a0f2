namespace Vantor.Game;

/// <summary>Collects a pet's present when it is ready, and shows its timer until then. It is never shown itself.</summary>
public class UIPetRewards : PetWindowBase<RewardState>
{
    [Stored, Description("the timer's title is customProgressTag instead of the pet's name")] bool useCustomProgressTag;
    [Stored] string customProgressTag = "present_gen";

    public override bool MustOpen => false;

    public override bool Open(EntityPet pet)
    {
        if (!base.Open(pet))
            return false;
        if (!State.IsReady)
        {
            var title = (useCustomProgressTag ? customProgressTag : pet.name).Localize();
            GUIController.ShowProgress(pet, State.ReadyTime, State.Timeout, title, State.SpeedUp, null, null);
        }
        else if (!State.TryTake())
            PlayerItems.Current.StorageRequestUpgrade(State.Rewards);
        return false;
    }
}
