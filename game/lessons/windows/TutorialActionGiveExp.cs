namespace Vantor.Game;

/// <summary>Gives experience.</summary>
public class TutorialActionGiveExp : TutorialAction
{
    public enum Type
    {
        ExactValue = 0,
        ToLevel = 1,
        ToNextLevel = 2,

        /// <summary>Until the bar of the present level is filled to this percentage.</summary>
        ToPercentage = 3,

        /// <summary>Until the bar of the present level holds this much.</summary>
        ToExactValue = 4,
    }

    [Description("an exact amount, or as much as reaches a level or a point of the level's bar")] public Type GiveType = Type.ToNextLevel;

    [Description("for ToLevel")]
    public int Level = -1;

    [Description("the amount or percentage")]
    public int GiveExp;

    [Description("it waits until the experience bar has moved")]
    public bool WaitForAnim = true;

    protected override void Begin()
    {
        var amount = Amount(Player.Current, PlayerItems.Current.Experience.Count);
        var waits = amount > 0 && WaitForAnim && UIExpSlider.instance != null;
        if (waits)
            UIExpSlider.OnAnimationEnd += Complete;
        if (amount > 0)
            PlayerItems.Current.AddItem(Item.ExperienceID, amount, null, ProcessMethod.NoCheck);
        if (!waits)
            Complete();
    }

    protected override void End() => UIExpSlider.OnAnimationEnd -= Complete;

    double Amount(Player player, double owned) => GiveType switch
    {
        Type.ExactValue => GiveExp,
        Type.ToLevel => player.ExpNeedToLevel(Level),
        Type.ToNextLevel => player.ExpNeedToLevel(),
        Type.ToPercentage => Math.Round((player.ExpNeedToLevel() + owned) * (GiveExp / 100f)) - owned,
        _ => GiveExp - owned,
    };
}
