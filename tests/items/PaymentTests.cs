using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

public class PaymentTests
{
    readonly List<string> events = [];

    string Happened => string.Join(", ", events);

    [PlayTest]
    [InlineData("gem 9, log 4", "log 10", "gem 3", "yes, spent 6")]
    [InlineData("gem 5, log 4", "log 10", "gem 5, log 4", "bank gem 1, no")]
    [InlineData("coin 50, gem 99", "coin 100, log 1", "coin 50, gem 99", "bank coin 50, no")]
    [InlineData("gem 5", "gem 4, log 2", "gem 5", "bank gem 1, no")]
    [InlineData("gem 5, log 3", "log 2, log 2", "gem 4", "yes, spent 1")]
    [InlineData("gem 5", "gem 2", "gem 3", "yes, spent 2")]
    [InlineData("gem 5", "gem -1", "gem 5", "yes")]
    [InlineData("gem 5", "log Infinity", "gem 5", "no")]
    public void A_payment_takes_its_whole_price_or_nothing(string owned, string price, string left, string happened)
    {
        Begin(owned);

        Payment.Pay(Amounts(price), () => events.Add("yes"), () => events.Add("no"), null, false, DisplayType.Normal, "test");

        Assert.Equal((left, happened), (Owned(), Happened));
    }

    [PlayTest]
    public void Buying_a_shortage_charges_once_for_what_is_still_missing_and_ignores_a_full_shed()
    {
        Begin("gem 20, log 9");
        Action accept = null;
        Payment.OnConfirmationRequested += (_, onAccept, _, _, _) => accept = onAccept;

        Payment.PurchaseShortage(Amounts("log 14"), () => events.Add("yes"), null, null, true, "test");
        Give("log 1");
        accept();
        accept();

        Assert.Equal(("gem 16, log 14", "yes, spent 4", true), (Owned(), Happened, Payment.DidPaid));
        Play.Wait(0.6f);
        Assert.False(Payment.DidPaid);
    }

    [PlayTest]
    public void Bank_interceptors_are_asked_by_priority_and_a_broken_one_is_dropped()
    {
        Begin("");
        bool Note(string name, bool takes)
        {
            events.Add(name);
            return takes;
        }
        Payment.AddBankInterceptor((_, count, _) => Note("low", count > 1), 5);
        Payment.AddBankInterceptor((_, _, _) => Note("broken", true) ? throw new InvalidOperationException() : false, 10);

        Payment.ShowBank(Item.CoinID, 1, null);
        Payment.ShowBank(Item.CoinID, 2, null);

        Assert.Equal("broken, low, bank coin 1, low", Happened);
    }

    [PlayTest]
    [InlineData("gem 9, log 5", true, RequestResult.Success, "", RequestResult.Success, "gem 9", "Confirmation")]
    [InlineData("gem 9, log 5", true, RequestResult.Cancelled, "", RequestResult.Cancelled, "gem 9, log 5", "Confirmation")]
    [InlineData("gem 9, log 2", false, RequestResult.Success, "", RequestResult.Success, "gem 6", "NotEnoughResources")]
    [InlineData("gem 9, log 2", false, RequestResult.Success, "log 3", RequestResult.Success, "gem 9", "NotEnoughResources")]
    [InlineData("gem 9, log 2", false, RequestResult.Cancelled, "", RequestResult.Failure, "gem 9, log 2", "NotEnoughResources")]
    [InlineData("gem 1, log 2", false, RequestResult.Success, "", RequestResult.Failure, "gem 1, log 2", "NotEnoughResources, bank gem 3")]
    public void A_payment_request_follows_the_answer_of_its_dialog(string owned, bool confirms, RequestResult answer, string gainedMeanwhile,
        RequestResult result, string left, string happened)
    {
        Begin(owned);
        var dialog = new Dialog(events);

        var request = Send(PaymentRequest.Create(Amounts("log 5")).WithConfirmation(confirms));
        Assert.False(request.IsComplete);
        Give(gainedMeanwhile);
        dialog.Answer(answer);

        Assert.Equal((result, left, happened), (request.Result, Owned(), Happened));
    }

    [PlayTest]
    public void A_payment_request_with_an_invalid_price_fails_without_asking()
    {
        Begin("gem 9");
        _ = new Dialog(events);

        foreach (var price in new Item[] { new(99, 2), new(Kind("log"), double.PositiveInfinity) })
            Assert.Equal(RequestResult.Failure, Send(PaymentRequest.Create(price)).Result);

        Assert.Equal(("gem 9", 0, 2), (Owned(), events.Count, Logged.Count));
    }

    [PlayTest]
    public void Sub_requests_take_nothing_and_their_root_takes_everything_once()
    {
        Begin("gem 9, wheat 4, log 1");
        var dialog = new Dialog(events);
        var shown = new List<string>();
        Inventory.ItemUpdatedEventEnd += (id, count, _, type, _) => shown.Add(type == DisplayType.Hidden ? "" : $"{Item.Get(id)} {count};");
        var root = PaymentRequest.Create(Amounts("wheat 4, log 3"));

        var logs = Send(root.CreateSubRequest(Amounts("log 3")));
        dialog.Answer(RequestResult.Success);
        Assert.Equal((true, "gem 9, wheat 4, log 1"), (logs.IsSuccess, Owned()));
        Assert.Equal(RequestResult.Error, root.CreateSubRequest(Amounts("log 1")).Result);
        Send(root);

        Assert.Equal((true, "gem 7", "log -1;gem -2;wheat -4;"), (root.IsSuccess, Owned(), string.Concat(shown)));
    }

    [PlayTest]
    public void Time_is_priced_by_the_table_the_category_and_the_discount()
    {
        Open();
        Assert.Equal([0, 1, 1, 10, 30, 1500], new[] { 0, 30, 60, 61, 7200, 360000 }.Select(static seconds => GamePricing.SpeedUpPrice(seconds)));
        Assert.Equal((20, 10), (GamePricing.SpeedUpPrice(61, Kind("wheat")), GamePricing.SpeedUpPrice(61, Kind("coin"))));
        Assert.Equal(32, GamePricing.SpeedUpPrice([new Countdown(61, null), null, new Countdown(7200, null)]));

        GamePricing.TimePriceCalculate += static (ref price) => price = -1;
        Assert.Equal(-1, GamePricing.SpeedUpPrice(61, Kind("wheat")));
    }

    [PlayTest]
    public void Modifiers_stack_replace_each_other_by_key_and_leave_the_base_price_behind()
    {
        Open();
        var cake = Kind("cake");
        GamePricing.PriceMultiplier.Register(cake.ID, "a", static (ref price) => price += 100);
        GamePricing.PriceMultiplier.Register(cake.ID, "b", static (ref price) => price *= 2);
        GamePricing.PriceMultiplier.Register(cake.ID, "a", static (ref price) => price += 5);
        Assert.Equal(70, cake.FinalPrice());

        GamePricing.PriceMultiplier.Unregister(cake.ID, "a");
        GamePricing.PriceMultiplier.Unregister(cake.ID, "b");
        Assert.Equal(30, cake.FinalPrice());
    }

    [PlayTest]
    public void An_upgrade_costs_its_bands_and_raises_the_level_only_when_paid()
    {
        Begin("wheat 15, log 4");
        var size = new UpgradeableValue
        {
            Level = 4,
            UpgradeItems = [new() { Level = 0, UpgradeItems = [new(Kind("wheat"), 5)] }, new() { Level = 3, UpgradeItems = [new(Kind("log"), 2)] }],
        };
        Assert.Equal("wheat x10", string.Join(", ", size.UpgradePrice(1)));

        size.TryUpgrade(null, null, null, false);
        size.TryUpgrade(null, null, null, false);
        Assert.Equal((5, ""), (size.Level, Owned()));

        size.UpgradeItems[0].Inherited = false;
        Assert.Equal("log x6", string.Join(", ", size.UpgradePrice()));
    }

    static PaymentRequest Send(PaymentRequest request)
    {
        _ = RequestManager.SendRequest(request, SenderBuilder.Create("test", new PaymentTag("test")));
        Play.Frames(2);
        return request;
    }

    void Begin(string owned)
    {
        Open();
        Give(owned);
        Payment.OnBankWindowRequestedFull += (id, count, _) => events.Add($"bank {Item.Get(id)} {count}");
        Payment.OnSuccessfulPayment += (_, price) => events.Add($"spent {price.Count}");
    }

    sealed record Countdown(int Timer, DatabaseEntry Entry) : GamePricing.IHandle;

    sealed class Dialog : IRequestHandler<PaymentGUIRequest>
    {
        readonly List<string> events;
        PaymentGUIRequest question;

        public Dialog(List<string> events)
        {
            this.events = events;
            RequestManager.RegisterHandler(this);
        }

        public bool CanTakeRequest(PaymentGUIRequest _request) => true;

        public Task TakeRequest(PaymentGUIRequest _request)
        {
            events.Add((question = _request).Flags.ToString());
            return Task.CompletedTask;
        }

        public void Answer(RequestResult result)
        {
            question.Complete(result);
            Play.Frames(3);
        }
    }
}
