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
        var colors = ColorsOf("cottage");
        Assert.Equal(5, colors[1..].Distinct().Count());
        Valley.Reopen();
        Assert.Equal(colors, ColorsOf("cottage"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_house_whose_model_names_no_paint_keeps_the_colours_of_its_picture()
    {
        Farm.Open(level: 30);
        Valley.Create("smithy");
        Valley.Create("smithy");
        Assert.All(ColorsOf("smithy"), static look => Assert.False(look.IsPainted));
    }

    static List<(bool IsPainted, Color Color)> ColorsOf(string type) => Valley.All(type).ConvertAll(static house =>
    {
        var paint = house.GetViewComponent<HouseColors>().paint;
        return (paint.SceneObject.ActiveSelf, paint.Color);
    });
}
