/*
 * Shows one answer with its text and price, and runs a callback when the player takes it. Init
 * fills the entry and binds the button to TryAnswer, which runs Answer directly for a free answer
 * and otherwise goes through Pay. Pay hands Answer on as a callback, so both ways end in the same
 * action.
 */
namespace Vantor.SDK;

/// <summary>One entry of the answer list. An answer with a price counts only once the player has paid.</summary>
public class UIConversationAnswer : GUIItem
{
    public enum AnswerMode { Free = 0, Paid = 1 }

    [Stored] Button answerButton;
    [Stored] Text answerText;
    [Stored] TextEffect answerEffect = new();
    [Stored] GUIList answerPrice;

    [Stored, Description("has the modes Free and Paid")]
    ModeSwitcher switcher;

    ConversationAnswer answer;
    Action answerAction;

    public AnswerMode Mode
    {
        get => (AnswerMode)switcher.Mode;
        set => switcher.Mode = (int)value;
    }

    /// <summary>
    /// Also false while no answer is set.
    /// </summary>
    public virtual bool IsFree => answer is { IsFree: true };

    protected virtual PaymentTag PriceTag => PaymentTag.Missing;

    public void Init(ConversationAnswer shown, Action onAnswer)
    {
        Init();
        (answer, answerAction) = (shown, onAnswer);
        answerEffect.Do(answerText, answer.Text);
        answerPrice.Clear();
        for (var i = 0; i < answer.Price.Length; i++)
            answerPrice.GetItem<ItemPrefab>(i).Init(answer.Price[i], false, true, true);
        // Without this, a second Init with no Deinit between would add TryAnswer again, and one
        // tap would run it twice.
        answerButton.Clicks.Clear();
        answerButton.Clicks.Add(TryAnswer);
        switcher.ResetMode();
        Mode = answer.IsFree ? AnswerMode.Free : AnswerMode.Paid;
    }

    public override void Deinit()
    {
        base.Deinit();
        (answer, answerAction) = (null, null);
        answerPrice.Clear();
        answerButton.Clicks.Clear();
    }

    public virtual void TryAnswer()
    {
        // The entry stays in view while its window closes, and a second tap must not pay again.
        if (answer == null || SceneObject.GetAbove<WindowBase>(true) is { IsOpened: false })
            return;
        if (answer.IsFree)
            Answer();
        else
            Pay();
    }

    /// <summary>
    /// Needs an answer: the null check is in TryAnswer, not here.
    /// </summary>
    public void Pay() => Payment.Pay(answer.Price, Answer, null, SceneObject, PriceTag);

    /// <summary>
    /// Does nothing after Deinit, which drops the action.
    /// </summary>
    public void Answer() => answerAction?.Invoke();
}
