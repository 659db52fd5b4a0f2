/*
 * Follows the static events of UIRoulette from creation to destruction: a won prize shows the
 * badge, and the next spin hides it. Those events outlive the component, so it must unsubscribe,
 * or they would go on calling it.
 */
namespace Vantor.Game;

/// <summary>The stamp which tells that a won prize is paid twice.</summary>
public class RouletteVIPIndikator : SceneComponent
{
    [Stored, Description("optional: counts an amount of goods up to its double")] CounterText counterText;
    [Stored, Description("has the state appear")] Animator badge;

    public void Run(ICasinoReward prize)
    {
        badge.SceneObject.SetActive(true);
        badge.Play("appear");
        // Goods of 5 count from 5 to 10; another kind of prize shows only the badge.
        if (counterText != null && prize is CasinoTaskReward goods)
            counterText.RunCounter((int)goods.Item.Count, (int)(goods.Item.Count * UIRoulette.Multiplier));
    }

    public void Hide() => badge.SceneObject.SetActive(false);

    protected override void WhenCreated()
    {
        UIRoulette.OnRolled += Run;
        UIRoulette.OnRoll += Hide;
    }

    protected override void WhenDestroyed()
    {
        UIRoulette.OnRolled -= Run;
        UIRoulette.OnRoll -= Hide;
    }
}
