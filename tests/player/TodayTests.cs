namespace Cloverfold.Tests;

public class TodayTests
{
    /// <summary>The seconds of a trip, which grow with the trips of a day, and the price of energy.</summary>
    static string Read()
    {
        var window = WindowBase.GetElement<UIBuyEnergy>();
        window.Open();
        Play.Wait(1);
        return $"{PostYard.Yard.DeliveryTime} s, {SeenPrice.GemsOn(Play.Find("Gems/Take").Get<Button>())} gems";
    }

    [PlayTest(WithGameContent = true)]
    public void What_counts_for_a_day_begins_anew_at_five_also_while_the_game_runs()
    {
        Farm.Open(10);
        Farm.Give("gem", 100);
        PostYard.Yard.SendCountToday = 30;
        Read();
        Hands.Tap("Gems/Take");
        var evening = Read();
        GUIManager.Instance.CloseAllWindows(true);

        Farm.Skip(86400);
        Play.Wait(1);
        var morning = Read();
        GUIManager.Instance.CloseAllWindows(true);
        // The game saves by itself every few minutes.
        for (var save = 0; save < 2; save++)
            Player.Current.Save(true);
        Valley.Reopen();
        Assert.Equal(("40 s, 5 gems", "12 s, 3 gems", "12 s, 3 gems"), (evening, morning, Read()));
    }
}
