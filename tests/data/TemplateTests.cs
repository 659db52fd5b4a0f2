namespace Cloverfold.Tests;

public class TemplateTests
{
    const string Base = """
        rect: { anchor: center, size: 300 200 }
        Shelf: { Width: 12 }
        children:
          Body:
            Shelf: { Gap: 1 2 }
            children:
              Lamp: {}
              Foot: {}
          Close: {}
        """;

    [PlayTest]
    public void A_template_starts_from_another_and_changes_adds_and_removes()
    {
        Content.Open("base.yaml", Base, "crops/Wheat.yaml", "!Crop {}", "shop.yaml", """
            use: base
            rect: { size: 400 100 }
            Shelf: { Gap: 3 4 }
            Shop: { title: Hello, body: Body/Lamp, shelf: Body, crop: Wheat, sizes: [ 1, 2 ], step: { name: x } }
            children:
              Body/Foot: ~
              Body:
                layer: UI
                Shelf: { Width: 7 }
                children:
                  Top: { use: base, Shelf: ~ }
              Close: { active: false }
            """, "child.yaml", """
            use: shop
            Shop: { title: Other, sizes: [ 3 ] }
            """);
        var template = AssetStore.Load<Shop>("child");
        Assert.Equal("", Content.Told);
        Assert.Equal(2, template.ChildrenAtLoad);
        Assert.Equal("", template.Heard);
        var shop = template.SceneObject.Clone(null).Get<Shop>();
        var rect = (RectTransform)shop.Transform;
        Assert.Equal((new Vector2(400, 100), "Other", "x"), (rect.SizeDelta, shop.title, shop.step.name));
        Assert.Equal([3], shop.sizes);
        Assert.Equal((12f, new Vector2(3, 4)), (shop.SceneObject.Get<Shelf>().Width, shop.SceneObject.Get<Shelf>().Gap));
        // References inside the template point into the copy, and references to assets are unchanged.
        Assert.True(shop.body == shop.Transform.Find("Body/Lamp").SceneObject && shop.shelf == shop.Transform.Find("Body").SceneObject.Get<Shelf>());
        Assert.True(shop.crop == AssetStore.Load<Crop>("Wheat"));
        Assert.Equal((7f, new Vector2(1, 2), 5), (shop.shelf.Width, shop.shelf.Gap, shop.shelf.SceneObject.Layer));
        Assert.Null(shop.Transform.Find("Body/Foot"));
        Assert.True(shop.Transform.Find("Body/Top").SceneObject.Get<Shelf>() == null && shop.Transform.Find("Body/Top/Body/Foot") != null);
        Assert.False(shop.Transform.Find("Close").SceneObject.ActiveSelf);
    }

    [PlayTest]
    public void What_a_layout_may_leave_out_is_there_but_never_active()
    {
        Content.Open("kiosk.yaml", "Kiosk: { sign: Sign }\nchildren: { Sign: {} }");
        var template = AssetStore.Load<Kiosk>("kiosk");
        var (kiosk, other) = (template.SceneObject.Clone(null).Get<Kiosk>(), template.SceneObject.Clone(null).Get<Kiosk>());
        Assert.Equal("Sign", kiosk.sign.ObjectName);
        kiosk.keeper.SceneObject.SetActive(true);
        kiosk.keeper.Opened.Add(kiosk.keeper.Open);
        kiosk.keeper.Opened.Invoke();
        Assert.Equal((0, "open ", ""), (Shop.Listeners, kiosk.keeper.Heard, other.keeper.Heard));
        EngineObject.DestroyNow(kiosk.SceneObject);
        Assert.True(kiosk.keeper == null && other.keeper != null);
    }

    [PlayTest]
    public void A_search_passes_over_what_a_layout_has_left_out()
    {
        Content.Open("street.yaml", "children: { First: { Kiosk: {} }, Second: { Shop: {} } }");
        var street = AssetStore.Load<SceneObject>("street");
        Assert.Equal("Second", street.GetBelow<Shop>(true).ObjectName);
        Assert.Single(street.GetAllBelow<Shop>(true));
    }

    [PlayTest]
    public void Wired_calls_run_in_order_with_constants_or_the_value_and_outlive_a_clear()
    {
        Content.Open("base.yaml", Base, "shop.yaml", """
            use: base
            Shop:
              Opened: [ Shop.Open, { call: Shop.Say, with: hi }, { call: Body/Shelf.Enabled, with: false }, { call: Close/SceneObject.SetActive, with: false } ]
              Sold: [ Shop.Sell, Shop.Open ]
            """);
        var shop = AssetStore.Load<Shop>("shop").SceneObject.Clone(null).Get<Shop>();
        shop.Opened.Add(() => shop.Heard += "code ");
        shop.Opened.Invoke();
        shop.Opened.Clear();
        shop.Opened.Invoke();
        shop.Sold.Invoke(4);
        Assert.Equal("open hi code open hi 4 open ", shop.Heard);
        Assert.False(shop.Transform.Find("Body").SceneObject.Get<Shelf>().Enabled);
        Assert.False(shop.Transform.Find("Close").SceneObject.ActiveSelf);
        Assert.Equal("", Content.Told);
    }

    [PlayTest]
    [InlineData("Shlef: {}", "a.yaml:1:1: there is no class 'Shlef'; did you mean Shelf?")]
    [InlineData("use: bsae", "a.yaml:1:6: there is no template 'bsae'; did you mean base?")]
    [InlineData("use: a", "a.yaml:1:6: this template uses itself")]
    [InlineData("use: base\nchildren: { Boddy/Lamp: ~ }", "a.yaml:2:13: there is no child 'Boddy' here; did you mean Body?")]
    [InlineData("use: base\nShop: { shelf: Close }", "a.yaml:2:16: Shop.shelf: 'Close' has no Shelf")]
    [InlineData("Shop: { Opened: [ Shop.Opne ] }", "a.yaml:1:19: Shop.Opened: Shop has no method 'Opne' that takes nothing; did you mean Open?")]
    [InlineData("rect: { ancor: top }", "a.yaml:1:9: 'rect' has no 'ancor'; did you mean anchor?")]
    [InlineData("layr: 5", "a.yaml:1:1: an object has no 'layr'; did you mean layer?")]
    [InlineData("children: &c\n  X: { children: *c }", "a.yaml:2:6: 'X' lies in itself")]
    [InlineData("place: 3 0 5", "a.yaml:1:8: write place: { at: 3 0 5 }")]
    [InlineData("Shop: { Opened: Shop.Open }", "a.yaml:1:17: Shop.Opened: calls are a list: [ Component.Method ]")]
    [InlineData("Shop: { title: [Sale] }", "a.yaml:1:16: Shop.title: a text that begins with [ needs quotes")]
    [InlineData("Shop:\n", "a.yaml:1:1: the fields of Shop belong here")]
    public void A_mistake_in_a_template_names_what_may_have_been_meant(string text, string problem)
    {
        Content.Open("a.yaml", text, "base.yaml", Base);
        AssetStore.Load<SceneObject>("a");
        Assert.StartsWith(problem, Content.Told);
        Assert.DoesNotContain('\n', Content.Told);
    }

    [PlayTest]
    public void A_scene_asked_for_while_another_replaces_its_own_comes_after_that_one()
    {
        Content.Open("scenes/farm.yaml", "children: { Barn: {} }", "scenes/town.yaml", "children: { Hall: {} }");
        var told = "";
        SceneStore.SceneLoaded += (scene, _) => told += scene.Name + " ";
        SceneStore.SceneUnloaded += _ => throw new InvalidOperationException("A listener that fails stops no load.");
        Probe.Do["old destroyed"] = _ => SceneStore.Load("town");
        Probe.Asleep("old").WakeUp();
        SceneStore.Load("farm");
        Assert.Equal("farm", SceneStore.Active.Name);
        Play.Frames(1);
        Assert.Equal(("farm town ", "town", 1), (told, SceneStore.Active.Name, SceneStore.Loaded.Count));
    }

    [PlayTest]
    public void A_scene_replaces_the_others_but_kept_objects_and_leaves_no_handler_behind()
    {
        Content.Open("scenes/town.yaml", "children: { Market: { Shop: { body: Hall/Door } }, Hall: { children: { Door: {} } } }", "scenes/farm.yaml", "children: { Barn: { Shop: {} } }",
            "catalogue.yaml", "!ContentCatalogue { scenes: [ farm, town ] }");
        var log = "";
        SceneStore.SceneLoaded += (scene, _) => log += $"{scene.Name} {scene.BuildIndex} with {scene.Roots.Length}, {Shop.Listeners} listening. ";
        SceneStore.SceneUnloaded += scene => log += $"left {scene.Name}, {Shop.Listeners} listening. ";
        var kept = new SceneObject("kept");
        kept.KeepAcrossScenes();

        var town = SceneStore.Load("town");
        Assert.True(town.IsLoaded && SceneStore.Active == town);
        Assert.Equal("Door", SceneObject.First<Shop>().body.ObjectName);
        var farm = SceneStore.LoadAsync("farm", additive: true);
        Assert.True(farm.Scene is { IsValid: true, IsLoading: true });
        farm.ActivateWhenLoaded = false;
        Play.Frames(3);
        Assert.False(farm.IsDone);
        farm.ActivateWhenLoaded = true;
        Play.Frames(1);
        Assert.True(farm.Scene.IsLoaded && SceneStore.Active == town);
        SceneStore.Load("farm");
        Assert.False(town.IsValid);
        Assert.Equal("left , 0 listening. town 1 with 2, 1 listening. farm 0 with 1, 2 listening. left town, 1 listening. left farm, 0 listening. farm 0 with 1, 1 listening. ", log);
        Assert.True(kept != null);
    }
}
