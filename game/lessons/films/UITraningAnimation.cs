/*
 * PlayAnim stores the film's name in currentState and opens the window, whose OnOpen starts that
 * film with the button disabled. ResetOkButton later enables the button and brings in the speaker.
 * It is called by an animation event if the film has an AnimationEventPasser, otherwise by a
 * timer, and at once if the film may be skipped. TryClose refuses to close the window while the
 * button is disabled.
 */
namespace Vantor.Game;

/// <summary>Plays a short teaching film. It cannot be closed until the film is nearly over.</summary>
public class UITraningAnimation : WindowBase
{
    const float SecondsBeforeEnd = 1.2f;

    public List<TraningAnimation> animatorList = [];
    public Text speechText;
    public MobPrefabPool speaker;

    [Description("mode 0 is without the speaker, mode 1 with it")]
    public ModeSwitcher speechModes;

    public Button okButton;

    [Description("has the states off and on")]
    public Animator okAnimator;

    public TraningAnimationEnum currentState = TraningAnimationEnum.sowFields;

    AnimationEventPasser passer;

    public SceneObject OkButton => okButton.SceneObject;

    /// <summary>
    /// An unlisted film falls back to the first one. TryOpen makes sure that there is one.
    /// </summary>
    TraningAnimation Current => animatorList.Find(film => film.State == currentState) ?? animatorList[0];

    public void PlayAnim(TraningAnimationEnum anim, bool canSkip)
    {
        // Must be set before Open, because OnOpen picks the film and its line by it.
        currentState = anim;
        Open();
        if (canSkip && IsOpened)
            ResetOkButton();
    }

    public void ResetOkButton()
    {
        // After a skip, the event or the timer still calls this again, and must not restart the
        // button's animation and the speaker.
        if (okButton.Enabled)
            return;
        okButton.Enabled = true;
        okAnimator.Play("on", 0);
        var character = Current.speaker;
        speechModes.Mode = character.Entity != null ? 1 : 0;
        if (character.Entity != null)
            speaker.Init(character.GetPrefab(), character.Animation, true);
    }

    public override void OnOpen()
    {
        okButton.Enabled = false;
        okAnimator.Play("off", 0);
        speechModes.Mode = 0;
        var film = Current.Animation;
        film.SceneObject.SetActive(true);
        // A film without a state of this name, such as the fallback, just plays what its animator
        // starts with.
        if (film.HasState(0, Maths.Hash(currentState.ToString())))
            film.CrossFade(currentState.ToString(), 0);
        passer = film.SceneObject.Get<AnimationEventPasser>();
        if (passer != null)
            passer.OnAnimationEvent += ResetOkButton;
        else
            StartCoroutine(ResetOkButtonTimed(film));
        speechText.text = currentState.ToString().Localize();
    }

    public override void OnClose()
    {
        foreach (var film in animatorList)
            film.Animation.SceneObject.SetActive(false);
        if (passer != null)
            passer.OnAnimationEvent -= ResetOkButton;
        // A timer left over from this film would enable the button too early in the next one.
        StopAllCoroutines();
    }

    protected override void WhenCreated() => okButton.Clicks.Add(Close);

    protected override bool TryOpen() => animatorList.Count > 0;

    protected override bool TryClose() => okButton.Enabled;

    IEnumerator ResetOkButtonTimed(Animator animator)
    {
        // The animator enters the new state only with its next update; before that, the length
        // could be that of another state.
        yield return null;
        // For a film of 5 seconds the button comes on after 5 - 1.2 = 3.8 seconds.
        yield return Yield.Seconds(animator.Current().Length - SecondsBeforeEnd);
        ResetOkButton();
    }
}
