/*
 * Presents one MoneyBox: its count, marks, rewards, price, withdrawal button and the countdown of
 * a full box. Init binds the offer, draws everything once and subscribes to its events; Deinit
 * undoes the subscriptions. A change of the amount moves only the count, while reaching the
 * minimum or the maximum redraws the whole view. Redraw also sets State, which Purchase later
 * reads to choose between buying and a message.
 */
namespace Vantor.Game;

/// <summary>Shows what the money box holds, its marks and its price.</summary>
public class MoneyBoxView : LimitedOfferView<MoneyBox>
{
    /// <summary>
    /// The numbers are passed to stateSwitcher as modes, so they must stay in step with its setup.
    /// </summary>
    public enum ViewState : byte { Default = 0, Filled = 1, Unreached = 2 }

    const float MessageSeconds = 2.5f;

    [Stored] IconPrefab currencyIcon;
    [Stored] Text priceText;
    [Stored, Description("gets the count, the minimum and the maximum")] UILocale descriptionLocale;
    [Stored, Description("used without a descriptionLocale")] Text descriptionText;
    [Stored] string descriptionTag = "moneybox_description";
    [Stored, Description("takes the description of the offer in place of descriptionTag")] bool useOfferDescription;
    [Stored] Button purchaseButton;
    [Stored] UIVideoButton withdrawButton;
    [Stored, Description("a UIMultistageSlider also shows the marks")] UIValueSlider countSlider;
    [Stored, Description("the time until a full box ends")] UITimeSlider timeSlider;
    [Stored] GUIList rewardList;
    [Stored, Description("a tap on a mark shows its rewards")] bool hintAllowed;
    [Stored] string hintTitle = "moneybox_hint_title", hintDescription = "moneybox_hint_decription";
    [Stored, MayBeLeftOut, Description("has a mode for each ViewState")] ModeSwitcher stateSwitcher;

    public ViewState State
    {
        get;
        private set
        {
            field = value;
            stateSwitcher.Mode = (int)value;
        }
    }

    /// <summary>The count, the minimum and the maximum, as texts use them.</summary>
    public static string[] Values(MoneyBox box) => Array.ConvertAll([box.CurrentCount, box.MinCount, box.MaxCount], static value => value.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// The base call must come first, because it sets the typed offer field that the rest reads.
    /// The parameter hides that field, hence this.offer.
    /// </summary>
    public override void Init(ILimitedOffer offer)
    {
        base.Init(offer);
        SetMarks();
        Redraw();
        this.offer.OnRefill += OnCurrencyChanged;
        this.offer.OnWithdrawn += OnCurrencyChanged;
        this.offer.OnFilled += Redraw;
        // A box that has become buyable must not go on refusing the button.
        this.offer.OnReached += Redraw;
    }

    /// <summary>
    /// Can run without an offer, hence the check. Removing a handler that was not added does
    /// nothing, so the tick handler needs no test.
    /// </summary>
    public override void Deinit()
    {
        Clocks.OnTick -= OnTick;
        if (offer != null)
        {
            offer.OnRefill -= OnCurrencyChanged;
            offer.OnWithdrawn -= OnCurrencyChanged;
            offer.OnFilled -= Redraw;
            offer.OnReached -= Redraw;
        }
        base.Deinit();
    }

    public void Redraw()
    {
        // Filled is tested first, so a box that is both filled and reached counts as Filled.
        State = offer.IsFilled ? ViewState.Filled : offer.IsReached ? ViewState.Default : ViewState.Unreached;
        priceText.text = offer.Bundle.GetPriceText();
        if (descriptionLocale != null)
            descriptionLocale.UpdateData(Values(offer));
        else if (descriptionText != null)
            descriptionText.text = Language.Get(useOfferDescription ? offer.Data.Description : descriptionTag, Values(offer));
        ShowCount(instant: true);
        ShowWithdrawal();
        ShowRewards();
        // Redraw runs repeatedly, so the handler is removed before it may be added again.
        // Otherwise each redraw of a full box would add one more call per tick.
        Clocks.OnTick -= OnTick;
        if (State != ViewState.Filled || timeSlider == null)
            return;
        timeSlider.Set(offer.SecondsLeft, offer.RestartTime, true);
        Clocks.OnTick += OnTick;
    }

    /// <summary>
    /// These handlers are added here and not in Init, so that showing another offer does not add
    /// them twice. They stay attached without an offer, which is why Purchase and ShowMarkHint
    /// check for null.
    /// </summary>
    protected override void WhenCreated()
    {
        base.WhenCreated();
        purchaseButton.Clicks.Add(Purchase);
        if (hintAllowed && countSlider is UIMultistageSlider marked)
            marked.OnDelimiterClicked += ShowMarkHint;
    }

    void SetMarks()
    {
        if (countSlider is not UIMultistageSlider marked)
            return;
        var marks = offer.Rewards.ConvertAll(static stage => stage.StageCount);
        // Turns the order of the rewards round and puts the minimum in front unless a reward
        // already has that amount. Rewards at 500 and 300 with a minimum of 100 give the marks
        // 100, 300, 500.
        marks.Reverse();
        if (offer.MinCount > 0 && !marks.Contains(offer.MinCount))
            marks.Insert(0, offer.MinCount);
        marked.Set(offer.CurrentCount, offer.MaxCount, true);
        marked.SetStages(marks);
    }

    void ShowCount(bool instant)
    {
        currencyIcon.Init(offer.ItemData.Icon, offer.CurrentCount.ToStringShortened());
        countSlider.Set(offer.CurrentCount, offer.MaxCount, instant);
    }

    void ShowWithdrawal()
    {
        if (withdrawButton == null)
            return;
        withdrawButton.SceneObject.SetActive(offer.IsWithdrawalAllowed);
        if (offer.IsWithdrawalAllowed)
            withdrawButton.Init(offer.Withdraw, offer.WithdrawalTag, false, SceneObject);
    }

    void ShowRewards()
    {
        if (rewardList == null)
            return;
        rewardList.Clear();
        // Joins the items of the bundle with the reward of the box. A bundle that is not GoodsData
        // adds nothing to the list.
        foreach (var item in Item.AddItemsToListWithoutDuplicates(offer.Bundle is GoodsData goods ? goods.GetItems() : [], offer.GetReward(false)))
            rewardList.GetItem<IconPrefab>().Init(item.Icon, item.Label);
    }

    /// <summary>
    /// Serves refills and withdrawals alike: the amount is ignored and the new total is read from
    /// the offer.
    /// </summary>
    void OnCurrencyChanged(double amount) => ShowCount(instant: false);

    /// <summary>
    /// Subscribed only when timeSlider exists, so it needs no check of its own.
    /// </summary>
    void OnTick() => timeSlider.Set(offer.SecondsLeft, offer.RestartTime, false);

    void ShowMarkHint(Transform mark, double value)
    {
        // The exact comparison relies on the slider handing back the very value that SetMarks took
        // from StageCount. A mark that stands only for the minimum matches no reward and shows no
        // hint.
        if (offer?.Rewards.FindLast(stage => stage.StageCount == value) is { } reward)
            GUIController.ShowHint(mark, new HintData { title = hintTitle, description = hintDescription, items = reward.Items });
    }

    void Purchase()
    {
        if (offer == null)
            return;
        // Uses the state of the last Redraw, not a fresh look at the offer.
        if (State != ViewState.Unreached)
            offer.Purchase();
        else
            SoaringText.Show(Language.Get(offer.Options.NotEnoughLocale, offer.MinCount.ToString(CultureInfo.InvariantCulture)), MessageSeconds);
    }
}
