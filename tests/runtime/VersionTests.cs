namespace Cloverfold.Tests;

public class VersionTests
{
    static readonly List<string> log = [];

    public class Repair : VCReactor
    {
        protected override void OnVersionChanged(Player _player) => log.Add($"repair {TargetVersion}");
    }

    public class Pack : VCPackBase
    {
        public string name;
    }

    public class Repairs : VCReactor<Pack>
    {
        protected override void OnVersionChanged() => log.Add("packs");
        protected override void ApplyPack(Player _player, Pack _pack) => log.Add(_pack.name);
    }

    public class Rename : VCSerializationConverter
    {
        protected override void CallVersionChanged(PlayerStoredBase _component, ref JsonObject _global, ref JsonObject _scene,
            PlayerStoredBase.SerializationSystem _systemInSave) => _global = new JsonObject { ["new"] = _global["old"] };
    }

    public class Barn : PlayerStored<Barn>
    {
        public new const string NameShort = "barn", NameFull = "Barn";

        public override void Deserialize(JsonObject _data) => log.Add(_data == null ? "nothing" : string.Join(" ", _data.Keys));
    }

    [PlayTest]
    [InlineData("1.4", "1.5", "repair 1.5, packs, always, to 1.5", "new")]
    [InlineData("1.9", "1.10", "packs, always, to 1.10", "old")]
    [InlineData("1.5", "1.6", "packs, always", "old")]
    public void Repairs_run_when_an_update_passes_their_version(string saved, string running, string expected, string key)
    {
        App.Version = running;
        Content.Open("repairs.yaml", """
            components:
              - !VersionTests.Repair { TargetVersion: 1.5 }
              - !VersionTests.Repairs { Packs: [ { AnyVersion: true, name: always }, { UpdateTo: 1.5, name: to 1.5 }, { UpdateTo: 1.10, name: to 1.10 } ] }
              - !Rename { TargetVersion: 1.5 }
            """);
        var repairs = AssetStore.Load<SceneObject>("repairs").Clone(null);
        Assert.Equal("", Content.Told);
        Dictionary<string, string> profile = new() { ["lvl"] = "9", ["ver"] = saved, ["sver"] = "2", ["barn"] = """{"old":1}""" };
        StartPlayer(profile);
        Assert.Equal($"{key}, {expected}", string.Join(", ", log));

        repairs.SetActive(false);
        log.Clear();
        Player.Create().Load(profile);
        Play.Frames(10);
        Assert.Equal(["old"], log);
    }
}
