/*
 * Runs the whole tour in two languages and fails with the list of faults it gathered, then checks
 * that no event still holds a handler of a destroyed object. The second test shows that the search
 * for such handlers works.
 */
namespace Cloverfold.Tests;

public class WindowTourTests
{
    [PlayTest(WithGameContent = true)]
    [InlineData(LanguageCode.EN)]
    [InlineData(LanguageCode.RU)]
    public void Every_window_keeps_the_rules_of_the_look_and_leaves_no_handlers_behind(LanguageCode language)
    {
        // Windows must fit a narrow screen too. Letters are measured in Russian, whose texts are longer.
        if (Play.PictureFolder == null && language == LanguageCode.EN)
            ((HeadlessWindow)App.Window).Width = 960;
        var tour = new WindowTour(language);
        // Without the variable the word is empty, so all legs run and the windows they missed are
        // visited too.
        tour.Run(Environment.GetEnvironmentVariable("CLOVERFOLD_TOUR_LEG") ?? "");
        if (Play.PictureFolder != null)
            ContactSheets.Save(Path.Combine(Play.PictureFolder, language.ToString()), tour.Pictures);
        // Comes after the sheets are saved, so a failed tour still leaves its pictures.
        Assert.True(tour.Faults.Count == 0, string.Join('\n', tour.Faults));

        Valley.Reopen();
        var forgotten = ForgottenHandlers.Find();
        Assert.True(forgotten.Count == 0, string.Join('\n', forgotten));
    }

    [PlayTest]
    public void Handlers_of_destroyed_objects_are_found()
    {
        var gone = new SceneObject("Gone").Add<Listener>();
        Player.OnUnload += gone.Hear;
        // A lambda holds the listener only through its closure, and must be found as well.
        Player.OnLoaded += (_, _) => gone.Hear(null);
        Assert.Empty(ForgottenHandlers.Find());

        EngineObject.DestroyNow(gone.SceneObject);

        Assert.Equal(["Player.OnLoaded", "Player.OnUnload"], [.. ForgottenHandlers.Find().Select(static line => line.Split(' ')[0])]);
    }

    sealed class Listener : SceneComponent
    {
        public void Hear(Player player) { }
    }
}
