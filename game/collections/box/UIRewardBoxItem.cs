namespace Vantor.Game;

/// <summary>A cell of the reward box. It stands still until the first item hits it, and then counts up with each hit.</summary>
public class UIRewardBoxItem : ItemPrefabCustom
{
    // Each hit moves the number by this share of what is left.
    const double StepShare = 0.2;

    static readonly int HitProperty = Maths.Hash("Hit");

    double visibleCount;

    public void Hit(double amount) => ShowHit(visibleCount + (amount - visibleCount) * StepShare);

    public void LastHit(double amount) => ShowHit(amount);

    public void SetText(string text)
    {
        if (Text == null)
            return;
        Text.text = ApplyMask(text);
        TextPanel.SetActive(true);
    }

    protected override void WhenEnabled()
    {
        UseAnimDelay = false;
        SetAnimSpeed(0);
        base.WhenEnabled();
        visibleCount = 1;
    }

    void ShowHit(double count)
    {
        SetAnimSpeed(1);
        ItemAnim.SetTrigger(HitProperty);
        visibleCount = count;
        SetText(count.ToStringShortened());
    }
}
