/*
 * Checks the bars that show a value as text and as a part from 0 to 1, and the sliders that draw
 * such a part. Open builds a UIValueSlider, or another type by name, whose Slider is a Ladder on
 * the same object. Set with true shows a value at once, while assigning Value lets the bar run to
 * it over the next frames. The later tests build their sliders from their own YAML and set Value
 * directly.
 */
namespace Cloverfold.Tests;

public class ValueSliderTests
{
    static readonly List<string> shown = [];

    /// <summary>
    /// Writes down each value after the base class has taken it, so the list shows what was kept
    /// and not what was asked for.
    /// </summary>
    public class Ladder : Slider
    {
        public override float Value
        {
            get => base.Value;
            set
            {
                base.Value = value;
                shown.Add($"{base.Value:0.##}");
            }
        }
    }

    /// <summary>
    /// Another type must still be found as a UIValueSlider, since that is what Get asks for below.
    /// </summary>
    static UIValueSlider Open(string settings, string type = "UIValueSlider")
    {
        StartServices();
        Content.Open("bar.yaml", $$"""
            rect: { size: 200 20 }
            {{type}}: { Slider: ., Count: Text, {{settings}} }
            Ladder: {}
            children: { Text: { Text: {} } }
            """);
        var bar = AssetStore.Load<SceneObject>("bar").Clone(null, active: true).Get<UIValueSlider>();
        Assert.Equal("", Content.Told);
        return bar;
    }

    /// <summary>
    /// The text cuts fractions off, but the part keeps them: 7.6 of 10 reads 7 and fills 0.76. With
    /// a maximum of 0 only the value is written and the bar is full. Numbers below minShort are
    /// written out, so 9999 stays beside 5M. The full pattern takes over when the value reaches the
    /// maximum.
    /// </summary>
    [PlayTest]
    [InlineData("maxValue: 10", 5, "5/10", 0.5f)]
    [InlineData("maxValue: 10", 7.6, "7/10", 0.76f)]
    [InlineData("maxValue: 0", 12, "12", 1)]
    [InlineData("maxValue: 5000000, minShort: 10000", 9999.7, "9999/5M", 0.002f)]
    [InlineData("maxValue: 5, usePatterns: true, normalMode: \"{0} of {1}\", fullMode: ready", 4, "4 of 5", 0.8f)]
    [InlineData("maxValue: 5, usePatterns: true, normalMode: \"{0} of {1}\", fullMode: ready", 5, "ready", 1)]
    public void A_bar_shows_its_value(string settings, double value, string text, float part)
    {
        var bar = Open(settings);
        bar.Set(value, true);
        Assert.Equal(text, bar.Count.text);
        Assert.Equal(part, bar.Slider.Value, 0.001);
    }

    [PlayTest]
    public void It_runs_to_a_new_value_in_time_and_ends_exactly()
    {
        var bar = Open("maxValue: 1000");
        var ended = 0;
        bar.OnAnimationFinish += () => ended++;
        bar.Set(100, true);
        // From 100 to 600.6 is about half of the maximum. A steady run would be near 562 after 0.3
        // of its 0.325 seconds, which is within the range checked below.
        bar.Value = 600.6;
        // Half of the maximum takes 0.325 seconds.
        for (var time = 0f; time < 0.3f; time += 0.01f)
            GameLoop.Frame(0.01f);
        Assert.InRange(int.Parse(bar.Count.text.Split('/')[0]), 450, 580);
        Assert.Equal(0, ended);
        for (var i = 0; i < 5; i++)
            GameLoop.Frame(0.01f);
        // The label rounds the last value to 601, while Value keeps 600.6. The finish is told
        // once, although more frames run after it.
        Assert.Equal(("601/1 000", 600.6, 1), (bar.Count.text, bar.Value, ended));

        // A negative value is shown as zero, and its animation ends too.
        bar.Value = -5;
        Play.Wait(1);
        Assert.Equal(("0/1 000", 2), (bar.Count.text, ended));
    }

    [PlayTest]
    public void What_it_missed_while_hidden_it_shows_later()
    {
        var bar = Open("maxValue: 10");
        bar.Set(5, true);
        bar.SceneObject.SetActive(false);
        bar.Value = 8;
        bar.SceneObject.SetActive(true);
        // The bar comes back with the old number and then runs up to 8, so the player sees the
        // gain.
        Assert.Equal("5/10", bar.Count.text);
        Play.Wait(0.5f);
        Assert.Equal("8/10", bar.Count.text);

        bar.SceneObject.SetActive(false);
        bar.Value = 2;
        bar.SceneObject.SetActive(true);
        // A lower value set while the bar was hidden is there at once, without a run.
        Assert.Equal("2/10", bar.Count.text);
        bar.SetMax(20);
        Assert.Equal("2/20", bar.Count.text);
    }

    [PlayTest]
    public void Time_that_runs_out_fills_its_bar()
    {
        var bar = Open("maxValue: 60", "UITimeSlider");
        bar.Set(15, true);
        // The time slider shows what has passed: 15 of 60 seconds are left, so 1 - 0.25 = 0.75 is
        // filled.
        Assert.Equal(0.75f, bar.Slider.Value);
    }

    [PlayTest]
    public void Marks_stand_at_their_values_and_tell_when_they_are_reached()
    {
        StartServices();
        Content.Open("mark.yaml", "rect: { size: 20 20 }\nUIMultistageItem: { modeSwitcher: ., actionButton: . }\nButton: {}\nModeSwitcher: { modes: { Ahead: {}, Reached: {} } }",
            "bar.yaml", "rect: { size: 200 20 }\nGUIList: { prefab: mark }\nUIMultistageSlider: { delimiterList: ., maxValue: 200 }");
        var bar = AssetStore.Load<SceneObject>("bar").Clone(null, active: true).Get<UIMultistageSlider>();
        Assert.Equal("", Content.Told);
        bar.Set(100, true);
        // Set three times over to show that the marks are used again: three must remain, not nine.
        for (var i = 0; i < 3; i++)
            bar.SetStages([0.5f, 1.2f, 0.75f]);
        var marks = new List<string>();
        foreach (UIMultistageItem mark in bar.SceneObject.Get<GUIList>())
        {
            var area = (RectTransform)mark.Transform;
            marks.Add($"{area.OffsetMin.X:0}+{area.Size.X:0} {mark.Mode}");
        }
        // The bar is 200 wide, so 0.5 stands at 100 and 0.75 at 150. The stage 1.2 is beyond the
        // end and goes to 0. The value 100 has reached the first two marks, which are in mode 1,
        // but not the one at 150.
        Assert.Equal(["100+20 1", "0+20 1", "150+20 0"], marks);
        var tapped = 0.0;
        // Adds up, so a mark that had kept a handler from each SetStages would give more than 150,
        // which is 0.75 of the maximum 200.
        bar.OnDelimiterClicked += (_, value) => tapped += value;
        bar.SceneObject.Get<GUIList>()[2].SceneObject.Get<Button>().Clicks.Invoke();
        Assert.Equal(150, tapped);
        bar.Value = 180;
        Play.Wait(1);
        Assert.Equal(1, ((UIMultistageItem)bar.SceneObject.Get<GUIList>()[2]).Mode);
    }

    /// <summary>
    /// Each row gives the look at 0.5 and at 0, in a bar 100 wide. Fill borders of 0.1 and 0.9
    /// leave 0.1 at zero. SizeSlider keeps a width of 10 unless useSafeWidth is off, and the
    /// inverted one is full at zero. ShiftSlider goes from 10 to 100 - 30 = 70, so its middle is
    /// 40.
    /// </summary>
    [PlayTest]
    [InlineData("FillSlider: { fillImage: Part, fillBorders: 0.1 0.9 }", "Fill", 0.5f, 0.1f)]
    [InlineData("AnchorSlider: { Image: Part }", "Width", 50, 0)]
    [InlineData("SizeSlider: { Image: Part }", "Width", 50, 10)]
    [InlineData("SizeSlider: { Image: Part, useSafeWidth: false, InvertSlider: true }", "Width", 50, 100)]
    [InlineData("ShiftSlider: { slider: Part, left: 10, right: 30 }", "Place", 40, 10)]
    [InlineData("ScaleSlider: { fillRect: Part }", "Scale", 0.5f, 0)]
    public void Each_picture_of_a_part_follows_it(string slider, string what, float half, float none)
    {
        Content.Open("bar.yaml", $$"""
            rect: { size: 100 20 }
            {{slider}}
            children: { Part: { rect: { fill: 0 }, Image: {} } }
            """);
        var view = AssetStore.Load<SceneObject>("bar").Clone(null, active: true).Get<Slider>();
        Assert.Equal("", Content.Told);
        var part = (RectTransform)view.Transform.Child(0);
        float Look() => what switch
        {
            "Fill" => part.SceneObject.Get<Image>().Fill,
            "Width" => part.Size.X,
            "Place" => part.AnchoredPosition.X,
            _ => part.LocalScale.X,
        };
        view.Value = 0.5f;
        Assert.Equal(half, Look(), 0.001);
        // A value below the range is taken as 0, both in the picture and when Value is read back.
        view.Value = -0.2f;
        Assert.Equal(none, Look(), 0.001);
        Assert.Equal(0, view.Value);
    }

    [PlayTest]
    public void Several_pictures_share_a_value()
    {
        Content.Open("bar.yaml", """
            rect: { size: 100 20 }
            CompositeSlider:
              sliders:
                - { Target: A, In: { Left: 0, Right: 0.5 } }
                - { Target: B, In: { Left: 0.5, Right: 1 } }
            children: { A: { Ladder: {} }, B: { Ladder: {} } }
            """);
        var view = AssetStore.Load<SceneObject>("bar").Clone(null, active: true).Get<CompositeSlider>();
        view.Value = 0.75f;
        // For 0.75 the first range, 0 to 0.5, is passed and A gets 1; B gets (0.75 - 0.5) / 0.5 =
        // 0.5. B's value comes first in the list, so the sliders are set from the last to the
        // first.
        Assert.Equal(["0.5", "1"], shown);
    }

    [PlayTest]
    public void A_part_can_be_shown_by_stars_by_a_row_and_by_a_sprite_in_the_world()
    {
        Content.Open("bars.yaml", """
            children:
              Stars:
                MultiFillSlider: { fillImages: [ Stars/A, Stars/B, Stars/C ] }
                children: { A: { Image: {} }, B: { Image: {} }, C: { Image: {} } }
              Row:
                rect: { size: 100 20 }
                RowLayout: { ControlWidth: true, ExpandWidth: true }
                PartedSlider: { fillPart: Row/Full, emptyPart: Row/Rest }
                children: { Full: { LayoutItem: {} }, Rest: { LayoutItem: {} } }
              World: { SpritePainter: {}, SpriteSlider: { targetSprite: World, minSize: 1 1, maxSize: 3 1 } }
            """);
        var bars = AssetStore.Load<SceneObject>("bars").Clone(null, active: true);
        Assert.Equal("", Content.Told);
        // Finds the stars, the row and the sprite in one go, as all three components are sliders.
        foreach (var bar in bars.GetAllBelow<Slider>())
            bar.Value = 0.6f;
        // The row gets its widths from the layout, so they are right only after this.
        Layout.RebuildNow();
        var stars = bars.Transform.Find("Stars").SceneObject.GetAllBelow<Image>().ConvertAll(star => MathF.Round(star.Fill, 3));
        // Three stars share 0.6 * 3 = 1.8: the first is full, the second has 0.8 and the third
        // nothing. Fill is rounded above because the list is compared exactly.
        Assert.Equal([1, 0.8f, 0], stars);
        Assert.Equal(60, ((RectTransform)bars.Transform.Find("Row/Full")).Size.X, 0.1);
        // Between the sizes 1 and 3 the part 0.6 gives 1 + 2 * 0.6 = 2.2.
        Assert.Equal(2.2f, bars.GetBelow<SpritePainter>().Size.X, 0.001);
    }
}
