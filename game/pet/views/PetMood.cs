namespace Vantor.Game;

/// <summary>
/// Tells a pet's animator what the pet does when nobody touches it, and answers care with sounds and hearts. It stands on the pet's figure, not on
/// its home, and so also gets the taps on the pet.
/// </summary>
public class PetMood : SceneComponent, IEntityView, IClickable
{
    /// <summary>The values of the animator's parameter "mood".</summary>
    public enum Moods { Waiting, Begging, Digging, Proud, Asleep }

    /// <summary>Quick brushing would otherwise pile the hearts up into one blot.</summary>
    const float SecondsBetweenHearts = 0.45f;

    [Stored] Animator animator;
    [Stored, Description("where the hearts rise")] Transform head;
    [Stored, Sound] string eatSound = "", strokeSound = "", joySound = "";

    EntityPet pet;
    double nextHearts;

    public Moods Mood => pet.ActiveState switch
    {
        _ when !pet.IsRepaired => Moods.Waiting,
        MetricsState => Moods.Begging,
        RewardState { IsReady: true } or DailyRewardState { IsReady: true } => Moods.Proud,
        RewardState => Moods.Digging,
        DailyRewardState { IsSelected: true } => Moods.Asleep,
        _ => Moods.Waiting,
    };

    public void Init(EntityBase entity, EntityData data)
    {
        Unsubscribe();
        pet = entity as EntityPet;
        if (pet == null)
            return;
        EntityPet.OnPetStateChanged += OnPetStateChanged;
        ComponentRepairable.OnRepaired += Refresh;
        RewardState.OnReady += Refresh;
        DailyRewardState.OnReady += Refresh;
        DailyRewardState.OnSelected += Refresh;
        MetricsState.OnStateChanged += OnCare;
        MetricsState.OnCompleted += OnCareCompleted;
        Refresh(pet);
    }

    void IEntityView.DeInit(EntityBase entity, EntityData data) => Unsubscribe();

    /// <summary>A tap on the pet is a tap on its home. As long as that cannot be mended yet, it only makes the pet happy.</summary>
    public void OnTap()
    {
        if (pet.GetData<ComponentRepairableData>() is { IsBroken: true } home && !ComponentRepairable.PackUnlocked(home, false))
            Rejoice();
        else
            Map.Tap(pet.ViewGameObject.Transform);
    }

    // The animator forgets its parameters while it is switched off.
    protected override void WhenEnabled() => Refresh(pet);

    protected override void WhenDestroyed() => Unsubscribe();

    void Unsubscribe()
    {
        EntityPet.OnPetStateChanged -= OnPetStateChanged;
        ComponentRepairable.OnRepaired -= Refresh;
        RewardState.OnReady -= Refresh;
        DailyRewardState.OnReady -= Refresh;
        DailyRewardState.OnSelected -= Refresh;
        MetricsState.OnStateChanged -= OnCare;
        MetricsState.OnCompleted -= OnCareCompleted;
    }

    void OnPetStateChanged(EntityPet changed, PetState state) => Refresh(changed);

    void Refresh(object sender)
    {
        if (pet != null)
            animator.SetInt("mood", (int)Mood);
    }

    void OnCare(MetricsState state, MetricSettings metric)
    {
        // A need that was only reset is empty.
        if (state.Owner != pet || metric.Current == 0)
            return;
        Sound.Play(metric.IsSwipeType ? strokeSound : eatSound);
        if (FrameTime.ExactNow < nextHearts)
            return;
        nextHearts = FrameTime.ExactNow + SecondsBetweenHearts;
        Effects.Play(head.Position, "Hearts");
    }

    void OnCareCompleted(MetricsState state)
    {
        if (state.Owner == pet)
            Rejoice();
    }

    void Rejoice()
    {
        animator.SetTrigger("Happy");
        Sound.Play(joySound);
        Effects.Play(head.Position, "Hearts");
    }
}
