using static Cloverfold.Tests.Market;

namespace Cloverfold.Tests;

public class TradeStoryTests
{
    [PlayTest(WithGameContent = true)]
    public void The_quests_of_the_stall_and_the_wagon_can_be_played_with_a_load_in_between()
    {
        Farm.Open();
        Language.SwitchLanguage(LanguageCode.RU);
        Story.Reach("too-much-of-everything");
        Farm.Give("coin", 2000);
        Farm.Give("apple", 12);
        ComponentRepairable.MakeRepaired(Stall);
        Valley.Reload();
        Story.Listen();
        Valley.Tap(Stall);
        Pick("apple");
        Play.Look("ru-stall");
        Hands.Tap("Close");
        Play.Look("ru-stall-closed");
        Assert.True(Story.IsDone("too-much-of-everything"));
        Valley.Show(Wagon);
        Play.Look("ru-waiting");

        ComponentRepairable.MakeRepaired(Wagon);
        Story.Begin("a-mere-trifle");
        Valley.Reload();
        Story.Listen();
        Assert.Contains("a-mere-trifle", Story.Running);
        Valley.Tap(Wagon);
        ChooseTab(1);
        Hands.Tap(Boxes()[0].SceneObject);
        Play.Look("ru-picker");
        Pick("apple");
        Hands.Tap("Send");
        Wagon.Request(Farm.Good("plank"));
        Hands.Opened<UIMarketInterface>().Refresh();
        Play.Look("ru-wagon");
        ChooseTab(0);
        Hands.Tap(Boxes()[0].SceneObject);
        Play.Look("ru-bought");
        WindowBase.Close<UIMarketInterface>();
        Assert.True(Story.IsDone("a-mere-trifle"));
    }
}
