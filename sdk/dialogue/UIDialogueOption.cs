namespace Vantor.SDK;

/// <summary>An entry in the options of a dialogue tree. It may cost a video as well as items; the video comes first.</summary>
public class UIDialogueOption : UIConversationAnswer
{
    const float MessageSeconds = 2.5f;

    [Stored, Description("shown when the option costs a video")]
    SceneObject videoSign;

    string tag;

    public override bool IsFree => base.IsFree && !videoSign.ActiveSelf;

    protected override PaymentTag PriceTag => tag.Length > 0 ? tag : base.PriceTag;

    public void Init(DialogueOption option, Action onChosen)
    {
        var price = new List<Item>();
        foreach (var condition in option.conditions)
            if (condition is ItemRequired required && required.IsItemRequired())
                price.Add(required.GetPrice());
        tag = option.tag;
        videoSign.SetActive(option.conditions.Exists(static condition => condition is AdRequired video && video.IsAdRequired()));
        Init(new ConversationAnswer(option.text.Key, [.. price]), onChosen);
    }

    public override void TryAnswer()
    {
        if (videoSign.ActiveSelf)
            AdsVantor.ShowRewardVideo(OnVideoEnded, tag);
        else
            base.TryAnswer();
    }

    void OnVideoEnded(bool wasWatched)
    {
        if (!wasWatched)
            Messages.Show("ads_skipped".Localize(), MessageSeconds);
        else if (this != null)
            base.TryAnswer();
    }
}
