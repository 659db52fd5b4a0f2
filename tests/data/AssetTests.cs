namespace Cloverfold.Tests;

public class AssetTests
{
    [PlayTest]
    public void Assets_of_one_file_refer_to_each_other_and_keep_classes_identities_and_defaults()
    {
        Content.Open("crops.yaml", """
            !Crops
            first: Carrot
            entries:
              Wheat:
                id: 1
                cost: 12c
                color: 4A2508
                rule: !AllRules { rules: [ !LevelRule { level: 5 }, ~, !LevelRule ] }
                next: Carrot
                steps: [ &seed { name: seed, next: &ripe { name: ripe, next: *seed } }, *ripe ]
              Carrot: { use: Wheat, id: 2, next: Wheat }
            """);
        var wheat = AssetStore.Load<Crop>("Wheat");
        Assert.Equal("", Content.Told);
        Assert.Equal((1, 60f, 12, "4A2508FF"), (wheat.id, wheat.time, wheat.price.Coins, wheat.color.ToString()));
        var rules = ((AllRules)wheat.rule).rules;
        Assert.Equal((5, null, 1), (((LevelRule)rules[0]).level, rules[1], ((LevelRule)rules[2]).level));
        Assert.Same(wheat.steps[0], wheat.steps[1].next);
        Assert.Same(wheat.steps[1], wheat.steps[0].next);
        Assert.Equal(1, wheat.steps[0].Notices);

        var carrot = AssetStore.Load<Crop>("crops/Carrot");
        Assert.Equal((2, 12, "Carrot"), (carrot.id, carrot.price.Coins, carrot.ObjectName));
        Assert.True(carrot.next == wheat && wheat.next == carrot && AssetStore.Load<Crops>("crops").first == carrot);
        // The callbacks run only after the fields of all assets are set.
        Assert.StartsWith("Wheat created Carrot (Crop), Wheat enabled, Carrot created Wheat (Crop), Carrot enabled", Crop.Log);

        Crop.Log = "";
        var copy = EngineObject.Clone(wheat);
        Assert.Equal("Wheat created Carrot (Crop), Wheat enabled, ", Crop.Log);
        // A class that is copied often switches to a compiled copier.
        for (var i = 0; i < 20; i++)
            copy = EngineObject.Clone(copy);
        Assert.NotSame(wheat.steps[0], copy.steps[0]);
        Assert.Same(copy.steps[0], copy.steps[1].next);
        Assert.Equal(5, ((LevelRule)((AllRules)copy.rule).rules[0]).level);

        EngineObject.DestroyNow(wheat);
        Assert.True(carrot.next == null);
        Assert.EndsWith("Wheat disabled, Wheat destroyed, ", Crop.Log);
    }

    [PlayTest]
    public void A_field_that_is_left_out_takes_the_asset_with_the_same_name_as_its_owner()
    {
        Content.Open("after/Wheat.yaml", "!Crop { id: 5, next: ~ }", "after/Corn.yaml", "!Crop {}", "crops.yaml", """
            !Crops
            entries:
              Wheat: {}
              Corn: { next: ~ }
              Rye: {}
              Oats: { next: Wheat }
            """);
        Assert.Equal(["after/Wheat", null, null, "crops/Wheat"],
            AssetStore.Load<Crops>("crops").entries.ConvertAll(crop => crop.next == null ? null : AssetStore.PathOf(crop.next)));
        Assert.Equal("", Content.Told);
    }

    [PlayTest]
    public void The_items_of_a_continued_list_say_only_how_they_differ_from_the_one_before()
    {
        Content.Open("crops.yaml", "!Crops { steps: [ { name: sow, next: { name: grow } }, { name: water }, { next: { next: { name: reap } } }, { next: ~ } ] }");
        Assert.Equal(["sow grow ", "water grow ", "water grow reap", "water  "],
            Array.ConvertAll(AssetStore.Load<Crops>("crops").steps, static step => $"{step.name} {step.next?.name} {step.next?.next?.name}"));
        Assert.Equal("", Content.Told);
    }

    [PlayTest]
    public void Fields_written_as_json_come_back_and_leave_alone_what_is_not_there()
    {
        var crop = AssetStore.Create<Crop>();
        StoredFields.FromJson("""{ "id": 7, "unknown": [1], "rule": { "!": "LevelRule", "level": 3 }, "steps": [ { "name": "a" }, null ] }""", crop);
        Assert.Equal((7, 60f, 3, 2), (crop.id, crop.time, ((LevelRule)crop.rule).level, crop.steps.Count));
        crop.time = 0.1f;

        var other = AssetStore.Create<Crop>();
        StoredFields.FromJson(StoredFields.ToJson(crop), other);
        Assert.Equal(StoredFields.ToJson(crop), StoredFields.ToJson(other));
        Assert.Equal((0.1f, "a"), (other.time, other.steps[0].name));
    }

    [PlayTest]
    [InlineData("!Crop { tiem: 5 }", "a.yaml:1:9: Crop has no field 'tiem'; did you mean time?")]
    [InlineData("!Crop\nid: 1\nid: 2", "a.yaml:3:1: 'id' stands here a second time, first in line 2; this one is ignored")]
    [InlineData("!Crop\ntime: long", "a.yaml:2:7: Crop.time: 'long' is no number (seconds until it is ripe)")]
    [InlineData("!Crop\ncolor: #4A2508", "a.yaml:2:7: Crop.color: nothing stands here; write ~ for none, and put a text that begins with # in quotes")]
    [InlineData("!Crop\nrule: !LevelRul {}", "a.yaml:2:7: Crop.rule: there is no class 'LevelRul'; did you mean LevelRule?")]
    [InlineData("!Crop\nrule: !Crop {}", "a.yaml:2:7: Crop.rule: the class 'Crop' is no IRule; there are AllRules and LevelRule")]
    [InlineData("!Crop\nprice: 12", "a.yaml:2:8: Crop.price: '12' is no price")]
    [InlineData("!Crop\nnext: b", "a.yaml:2:7: Crop.next: there is no asset 'b'")]
    [InlineData("!Crop\nsteps: {", "a.yaml:3:1: this is no valid YAML")]
    [InlineData("!Cropp { id: 3 }", "a.yaml:1:1: there is no class 'Cropp'; did you mean Crop")]
    public void A_mistake_is_told_with_its_place_and_the_rest_is_loaded(string text, string problem)
    {
        Content.Open("a.yaml", text, "good.yaml", "!Crop { id: 3 }");
        AssetStore.Load<Crop>("a");
        AssetStore.Load<Crop>("a");
        Assert.StartsWith(problem, Content.Told);
        Assert.DoesNotContain('\n', Content.Told);
        Assert.Equal(3, AssetStore.Load<Crop>("good").id);
    }

    [PlayTest]
    public void Assets_are_found_with_or_without_ending_and_what_is_missing_is_none_without_a_word()
    {
        Content.Open("Languages/EN.csv", "a;b", "crops/Wheat.yaml", "!Crop {}", "crops/sub/Corn.yaml", "!Crop {}", "crops/shop.yaml", "Shop: {}");
        Assert.Equal("a;b", AssetStore.Load<TextAsset>("Languages/EN").Text);
        Assert.True(AssetStore.Load<TextAsset>("languages/en.csv") == AssetStore.Load<TextAsset>("Languages/EN"));
        Assert.True(AssetStore.Load<TextAsset>("Languages/XX") == null);
        Assert.True(AssetStore.Load<Crop>("../data") == null);
        Assert.True(AssetStore.Load<Crop>("crops/Wheat.asset") == AssetStore.Load<Crop>("Wheat"));
        Assert.Equal(["Wheat", "Corn"], AssetStore.LoadAll<Crop>("crops").ConvertAll(crop => crop.ObjectName));
        Assert.Equal("", Content.Told);
    }

    [PlayTest]
    public void Compiled_texts_say_the_same_until_a_text_changes()
    {
        Content.Open("a.yaml", "!Crop\nid: 1\nsteps: [ &s { name: 'ä' }, *s ]", "b.yaml", "!Crop\nid: 2\ntiem: 3");
        var compiled = Content.Folder + ".bin";
        TextCompiler.Compile(Content.Folder, compiled);
        AssetStore.Open(Content.Folder, compiled);
        var crop = AssetStore.Load<Crop>("a");
        Assert.Equal("ä", crop.steps[1].name);
        Assert.Same(crop.steps[0], crop.steps[1]);
        AssetStore.Load<Crop>("b");
        Assert.StartsWith("b.yaml:3:1: Crop has no field", Content.Told);

        Content.Put("a.yaml", "!Crop\nid: 5");
        AssetStore.Open(Content.Folder, compiled);
        Assert.Equal(5, AssetStore.Load<Crop>("a").id);

        System.IO.Directory.Delete(Content.Folder, recursive: true);
        AssetStore.Open(Content.Folder, compiled);
        Assert.Equal(2, AssetStore.Load<Crop>("b").id);
    }
}
