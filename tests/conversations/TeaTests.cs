/*
 * Plays through several quests to check that an answer given in one talk is remembered in a later
 * one, even after the valley has been reopened. Answer and ListenUntil move through the talks,
 * while Finish begins a quest, skips its objectives and takes the reward. The order matters, since
 * the jam chosen first is what the last line refers to.
 */
namespace Cloverfold.Tests;

public class TeaTests
{
    [PlayTest(WithGameContent = true)]
    public void Adele_remembers_the_tea_of_her_kitchen_at_the_tea_house_and_takes_a_bun()
    {
        Valley.Open();
        QuestManager.Current.QuestBegin(Story.Quest("grannys-kitchen"));
        Answer("tea_question", "tea_jam");
        Story.Listen();
        Valley.Reopen();

        Pantry.Give("bun 1");
        Finish("tea-for-everybody");
        Answer("quest_tea-for-everybody_done", "biscuit_bun");
        ListenUntil("biscuit_bun_reply");
        // The one bun given above has been handed over with the answer.
        Assert.Equal(0, Pantry.Count("bun"));
        Story.Listen();

        Finish("soup-at-noon");
        ListenUntil("tea_remembered_jam");
    }

    static void Finish(string quest)
    {
        QuestManager.Current.QuestBegin(Story.Quest(quest));
        Story.Listen();
        QuestManager.Current.GetActive(Story.Quest(quest)).Active.GetObjectives().ForEach(static goal => goal.Skip());
        Play.Wait(2);
        Play.Tap(Play.PlaceOf("face/Take/Button"));
    }

    /// <summary>Goes through the lines and level-up windows that come before a line.</summary>
    static void ListenUntil(string key)
    {
        // Each miss presses Escape once to get past whatever is shown. After 15 presses without
        // the line the test fails instead of going on forever.
        for (var steps = 0; !Hands.WaitUntil(() => Play.Shows(key.Localize()), 4); steps++)
        {
            Assert.True(steps < 15, $"Nobody says {key}.");
            Play.Press(Key.Escape);
        }
    }

    static void Answer(string question, string answer)
    {
        ListenUntil(question);
        Play.Wait(1);
        Play.Look(answer);
        Play.Tap(answer.Localize());
    }
}
