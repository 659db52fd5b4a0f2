/*
 * Turns a payment request into a stock dialog and hands the dialog's result back as the request's
 * answer. Init registers the preset with the RequestManager and DeInit removes it; in between,
 * TakeRequest has CreateElements build the dialog, sends it and waits for its end. Either side can
 * end first, so IsComplete is checked before the request or the dialog is completed from the other
 * one.
 */
namespace Vantor.SDK;

/// <summary>Answers a <see cref="PaymentGUIRequest"/> with a dialog that confirms the payment or offers its missing goods for gems.</summary>
public class PaymentGUIRequestPreset : UIDialogPresets.PresetEmpty, IRequestHandler<PaymentGUIRequest>
{
    public StringLocale TitleDefault = "confirm", TitleNeedResources = "naw_title";
    public StringLocale DescriptionDefault = "item-pass_window", DescriptionNeedResources = "item-failed_window";
    public StringLocale ButtonDefault = "naw_button", ButtonNeedResources = "naw_button";

    [Description("adds a character who says MobText")]
    public bool UseMob;
    public StringLocale MobText = "naw_mob_text";

    [Description("the ad tag of the video offer; a payment's own tag is appended")]
    public string VideoButtonActionID = "item";

    [Description("offers a video only for items that cost at most MaxPriceForAd gems")]
    public bool UseAdLimitations;

    [Description("items with any of these tags get no video offer"), ItemTagMask]
    public int BlockMask;
    [Description("in gems; it applies when UseAdLimitations is set")] public double MaxPriceForAd;

    public Delay.Priority GetRegisterPriority => Delay.Priority.Low;

    public override void Init(UIDialogPresets owner) => RequestManager.RegisterHandler(this);

    public override void DeInit(UIDialogPresets owner) => RequestManager.UnregisterHandler(this);

    public bool CanTakeRequest(PaymentGUIRequest request) => true;

    public async Task TakeRequest(PaymentGUIRequest request)
    {
        var needResources = request.Flags.HasFlag(PaymentGUIRequest.ContextFlags.NotEnoughResources);
        var dialog = DialogRequest.Create(CreateElements(request, needResources)).SetTitle((needResources ? TitleNeedResources : TitleDefault).Text);
        // The dialog goes with its request, also when something else ends that.
        RequestUtilities.OnComplete(request, _ =>
        {
            if (!dialog.IsComplete)
                dialog.Complete(RequestResult.Cancelled);
        });
        // Needed only while the dialog is awaited, so it is removed right after the wait.
        Player.OnUnload += Unloaded;
        await RequestManager.SendRequest(dialog, (ISender)request);
        Player.OnUnload -= Unloaded;
        // An answer that was given during the wait stands; only an open request takes the dialog's
        // result.
        if (!request.IsComplete)
            request.Complete(dialog.Result);

        // The answer must not be paid from the next profile.
        void Unloaded(Player player)
        {
            // Completing the request also cancels the dialog through the callback above, which
            // ends the wait in TakeRequest.
            if (player.IsCurrent && !request.IsComplete)
                request.Complete(RequestResult.Cancelled);
        }
    }

    List<GUIController.DialogElement> CreateElements(PaymentGUIRequest request, bool needResources)
    {
        var description = needResources ? DescriptionNeedResources : DescriptionDefault;
        // A separate list, because the counts may be replaced below while VideoOffer still needs
        // the missing amounts in request.Items. With 2 owned and 3 missing, the shown item gets
        // the count 5 and its cell reads 2/5.
        List<IItem> shown = [.. request.Items];
        // A cell reads "owned/needed", and a shortage counts only what is missing.
        if (needResources)
            shown = shown.ConvertAll<IItem>(static item => new Item(item.id, item.Count + PlayerItems.Current.ItemCount(item.id)));
        List<GUIController.DialogElement> elements =
            [GUIController.AddItemsList(string.IsNullOrWhiteSpace(description.Tag) ? null : description.Text, shown).WithCurrentCount()];
        // Without the limitation the bound is so high that no price rules an item out.
        var maxPrice = UseAdLimitations ? MaxPriceForAd : double.MaxValue;
        // An item is compared with its price at the count in the request, although the video gives
        // one unit. A null PaymentRequest leaves the tag null, and the prefix alone is used.
        if (needResources && VideoOffer(request.Items, maxPrice, BlockMask, VideoButtonActionID, request.PaymentRequest?.Tag) is { } video)
            elements.Add(video);
        // Only the first price goes on the button. A null or empty price list does not match the
        // pattern and gives the plain confirm button.
        elements.Add(request.Price is [var price, ..]
            ? GUIController.AddButtonDefault((needResources ? ButtonNeedResources : ButtonDefault).Text, null, price)
            : GUIController.AddButtonConfirm(null));
        if (UseMob)
            elements.Add(GUIController.AddMob(MobText.Text));
        return elements;
    }
}
