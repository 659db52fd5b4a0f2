/*
 * Checks that houses of one kind get different colours and keep them when the valley is opened
 * again. ColorsOf reads from every house of a type whether its paint is shown and in which colour,
 * and the tests compare these lists.
 */
using System.Linq;

namespace Cloverfold.Tests;

public class HouseColorsTests
{
    [PlayTest(WithGameContent = true)]
    [InlineData("cottage", 6)]
    // These stand on land that a load opens only after it has made their views.
    [InlineData("coop", 2)]
    public void Houses_of_one_kind_differ_in_their_colours_and_keep_them_after_a_restart(string type, int count)
    {
        Farm.Open(level: 30);
        Valley.OpenAllLand();
        // Houses that already stand in the valley count too, so only the missing ones are added.
        while (Valley.All(type).Count < count)
            Valley.Create(type);
        var colors = ColorsOf(type);
        Assert.Equal(count, colors.Distinct().Count());
        Valley.Reopen();
        Assert.Equal(colors, ColorsOf(type));
    }

    [PlayTest(WithGameContent = true)]
    public void Houses_that_are_built_at_the_same_time_differ_too()
    {
        Farm.Open(level: 30);
        Valley.OpenAllLand();
        for (var house = 1; house <= 2; house++)
            EntityBuilder.CreatePacked(Valley.Create("cottage"));
        // FindAll returns a list of its own, so the loop is not disturbed when a tap turns a
        // packed house into a finished one.
        foreach (var packed in Valley.All("cottage").FindAll(static house => house is EntityBuilder))
        {
            Valley.Tap(packed);
            Play.Wait(4.5f);
        }
        Assert.Distinct(ColorsOf("cottage"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_house_whose_model_names_no_paint_keeps_the_colours_of_its_picture()
    {
        Farm.Open(level: 30);
        // Assert.All passes on an empty list, so without a sawmill the test would prove nothing.
        Valley.Create("sawmill");
        Valley.Create("sawmill");
        Assert.All(ColorsOf("sawmill"), static look => Assert.False(look.IsPainted));
    }

    static List<(bool IsPainted, Color Color)> ColorsOf(string type) => Valley.All(type).ConvertAll(static house =>
    {
        var paint = house.GetViewComponent<HouseColors>().paint;
        return (paint.SceneObject.ActiveSelf, paint.Color);
    });
}
