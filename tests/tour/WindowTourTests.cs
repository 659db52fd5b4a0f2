using System.IO;

namespace Cloverfold.Tests;

public class WindowTourTests
{
    [PlayTest(WithGameContent = true)]
    [InlineData(LanguageCode.EN)]
    [InlineData(LanguageCode.RU)]
    public void Every_window_is_on_the_tour_and_keeps_the_rules_of_the_look(LanguageCode language)
    {
        var tour = new WindowTour(language);
        tour.Run(Environment.GetEnvironmentVariable("CLOVERFOLD_TOUR_LEG") ?? "");
        if (Play.PictureFolder != null)
            ContactSheets.Save(Path.Combine(Play.PictureFolder, language.ToString()), tour.Pictures);
        Assert.True(tour.Faults.Count == 0, string.Join('\n', tour.Faults));
    }
}
