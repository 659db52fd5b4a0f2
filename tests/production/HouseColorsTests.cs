using System.Linq;

namespace Cloverfold.Tests;

public class HouseColorsTests
{
    [PlayTest(WithGameContent = true)]
    public void Cottages_differ_in_their_colours_and_keep_them_after_a_restart()
    {
        Farm.Open(level: 30);
        for (var i = 0; i < 5; i++)
            Valley.Create("cottage");
        var colors = ColorsOfCottages();
        Assert.Equal(5, colors[1..].Distinct().Count());
        Valley.Reopen();
        Assert.Equal(colors, ColorsOfCottages());
    }

    static List<(bool, Color)> ColorsOfCottages() => Valley.All("cottage").ConvertAll(static cottage =>
        cottage.GetViewComponent<HouseColors>().paint is var paint ? (paint.SceneObject.ActiveSelf, paint.Color) : default);
}
