namespace Cloverfold.Tests;

/// <summary>A small entity database and a scene with some default entities, for tests that do not need the real valley.</summary>
static class TestFarm
{
    public const string SceneSection = "en_farm";

    const string Types = """
        !EntityDatabase
        components: { controllers: [ !ComponentMapObject { NodeCheckers: [ !NodeCheckerFree {} ] }, !ComponentAnimator {}, !TestFarm.Ticker {} ] }
        categories:
          houses: { CustomBehaviour: TestFarm.House }
          houses/carts: { ComponentSettings: [ !ComponentMapObjectSettings { IsDynamic: true } ] }
          weeds: {}
        entries:
          hut:
            id: 1
            category: houses
            prefab: view
            SerializedBahaviour: { components: { TestFarm.Sign: { Text: welcome } } }
            dataList: { MAP: !ComponentMapObjectData { Size: 3 1 1 } }
          weed: { id: 2, category: weeds, prefab: view, dataList: { MAP: !ComponentMapObjectData { Size: 1 1 1 } } }
          cart: { id: 3, category: carts, prefab: view, dataList: { MAP: !ComponentMapObjectData { Size: 1 1 1 } } }
        """;

    const string Things = """
        children:
          Hut: { place: { at: 1.5 0 0.5 }, DefaultEntity: { id: 1, type: hut, fields: '{"Rooms":4}' } }
          Weed: { place: { at: 5.5 0 5.5 }, DefaultEntity: { id: 2, type: weed } }
          Root: { place: { at: 5.5 0 5.5 }, DefaultEntity: { id: 3, type: weed, under: Weed } }
          Cart: { place: { at: -5 0 0, turn: 0 90 0 }, DefaultEntity: { id: 4, type: cart } }
        """;

    public static readonly ushort Hut = Default(1), Weed = Default(2), Root = Default(3), Cart = Default(4);

    public static PlayerEntities Store => PlayerEntities.Current;

    /// <summary>The scene's part of the last save.</summary>
    public static JsonObject Saved => JsonObject.FromJson(Player.GetLastLoadedProfile()[SceneSection]);

    public static ushort Default(ushort local) => EntityID.GetValue(local, true, false);

    /// <param name="more">Further objects of the scene, each on a line that begins with two spaces.</param>
    public static void Open(string more = "", Dictionary<string, string> profile = null)
    {
        Content.Open("databases/entities.yaml", Types, "things.yaml", Things,
            "view.yaml", "{ MapObject: { ScalingRoot: Picture, Is2DRoot: true }, Animator: { Controller: motion }, children: { Picture: { SpritePainter: {} } } }",
            "motion.yaml", "!AnimController { Rest: { length: 1 }, Shake: { length: 2 } }",
            "scenes/farm.yaml", """
                children:
                  Data: { SceneData: { key: farm, serializedData: { en: !PlayerEntities.EntitiesData { placedUnder: Things } } } }
                  Camera: { tag: MainCamera, place: { turn: 30 45 0 }, Camera: {} }
                  Map: { Map: { size: 20 20 } }
                  Things: { use: things }

                """ + more);
        StartServices();
        SceneStore.Load("farm", additive: false);
        StartPlayer(profile);
        Play.Frames(5);
        Assert.Equal("", Content.Told);
    }

    /// <summary>A profile of a player at level 9 with this scene part.</summary>
    public static Dictionary<string, string> Profile(string scene, string version = null) => new()
    {
        ["lvl"] = "9", ["sver"] = "2", ["ver"] = version ?? GameVersion.Current.ToString(), [SceneSection] = scene,
    };

    public static void SaveAndRestart()
    {
        Player.Current.Save(true);
        Restart();
        Play.Frames(5);
    }

    public static EntityBase Create(string type, float x = -5.5f, float z = -5.5f) => EntityBase.Create(EntityDatabase.Get(type), new Vector3(x, 0, z));

    public class House : EntityBase
    {
        public int Rooms = 1;

        public override void Deserialize(JsonObject _data)
        {
            base.Deserialize(_data);
            Rooms = _data.Get("rooms", Rooms);
        }

        public override void AfterDeserialize(JsonObject _data)
        {
            if (Rooms < 0)
                throw new FormatException("A house cannot have fewer than no rooms.");
        }
    }

    public class Sign : CustomComponent
    {
        public string Text = "";

        public int Reads { get; set; }

        public override JsonObject SerializeState() => Reads == 0 ? null : new() { ["r"] = Reads };
        public override void DeserializeState(JsonObject data) => Reads = data.Get<int>("r");
    }

    [ComponentUpdate(UpdateEvent.PerSecond)]
    public class Ticker : ComponentController<TickerSettings, TickerData>
    {
        public override string NameShort => "TICK";
        public override string NameFull => "Ticker";
    }

    public class TickerSettings : ComponentSettings<Ticker>;

    public class TickerData : ComponentData<Ticker, TickerSettings>
    {
        public int Ticks { get; private set; }
        public Action OnTick { get; set; }

        public override void UpdateSecond(float seconds)
        {
            Ticks++;
            OnTick?.Invoke();
        }
    }
}
