namespace Vantor.SDK;

/// <summary>Explains the pass, with the points collected and their maximum.</summary>
public class UISeasonPassInfo : SeasonPassWindowBase
{
    [Stored, MayBeLeftOut] Text infoText;
    [Stored] string infoTag = "season_pass_info";

    public override void OnOpen()
    {
        base.OnOpen();
        infoText.text = Language.Get(infoTag,
            [seasonPass.CurrentCount.ToString(CultureInfo.InvariantCulture), seasonPass.MaxCount.ToString(CultureInfo.InvariantCulture)]);
    }
}
