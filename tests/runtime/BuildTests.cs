/*
 * Checks how a bundle settings file decides the running platform, the name of its app store, the
 * extra data of the build and the store for small values. Open writes that file first, and the
 * tests then read the outcome through CurrentBundle, BundleManager and PlayerPrefs. The two nested
 * types let the yaml name a store of the test's own.
 */
namespace Cloverfold.Tests;

public class BuildTests
{
    public class MemoryPrefs : PlayerPrefsWrapper
    {
        /// <summary>
        /// Strings and numbers share this dictionary, so both getters throw on a missing key and on
        /// a value of the other type. The defaults that the test expects must therefore come from
        /// PlayerPrefs.
        /// </summary>
        readonly Dictionary<string, object> values = [];

        public override string GetKey => "memory";
        public override string GetString(string pName) => (string)values[pName];
        public override void SetString(string pKey, string pValue) => values[pKey] = pValue;
        public override bool HasKey(string pKey) => values.ContainsKey(pKey);
        public override int GetInt(string pName) => (int)values[pName];
        public override void SetInt(string pKey, int pValue) => values[pKey] = pValue;
        public override void DeleteAll() => values.Clear();
        public override void DeleteKey(string pName) => values.Remove(pName);
    }

    public class MemoryTag : PlayerPrefsTag
    {
        public static readonly Type Memory = typeof(MemoryPrefs);
        /// <summary>
        /// Names a class that is no PlayerPrefsWrapper, for which the default store is expected.
        /// </summary>
        public static readonly Type Broken = typeof(BuildTests);
    }

    /// <summary>
    /// Only the double braces are filled in; single ones belong to the yaml. The three bundles
    /// share one identifier, so nothing but the platform tells them apart.
    /// </summary>
    static void Open(string platform, string store = "") => Content.Open("settings/Bundles.yaml", $$"""
        !BundleManager
        ForcePlatform: {{platform}}
        bundles:
          Phone: { BundleName: {{App.Identifier}}, Platform: IOS }
          Shop: { BundleName: {{App.Identifier}}, Platform: AMAZON, data: [ !BundleDataMisc { parameterList: [ snow ] } ] }
          Open: { BundleName: {{App.Identifier}}, Platform: ANDROID, data: [ !PlayerPrefsWrapperConfig { playerPrefsWrapper: {{store}} } ] }
        """);

    /// <summary>
    /// A forced IOS gives the same result as NONE, although a bundle for IOS exists. Only the Shop
    /// bundle carries a BundleDataMisc, hence the null parameter in the other cases.
    /// </summary>
    [PlayTest]
    [InlineData("AMAZON", "AMAZON", "Amazon Appstore", "snow")]
    [InlineData("IOS", "ANDROID", "Google Play", null)]
    [InlineData("NONE", "ANDROID", "Google Play", null)]
    public void The_running_build_is_the_one_for_its_platform(string forced, string platform, string store, string parameter)
    {
        Open(forced, "Default");
        Assert.Equal((platform, store), (CurrentBundle.platform.ToString(), CurrentBundle.PlatformName));
        Assert.Equal($"{App.Identifier} ({platform})", BundleManager.CurrentBundle.ToString());
        var misc = BundleManager.GetData<BundleDataMisc>();
        Assert.Equal(parameter, misc == null ? null : misc.parameterList[0]);
        Assert.True(misc == null || misc.IsAndroid);
        Assert.Null(BundleManager.FindBundle("other"));
    }

    [Fact]
    public void Platforms_are_grouped()
    {
        Assert.Equal([1, 2, 4, 5, 26, 27], PlatformGroup.ANDROID.AllTypes().ConvertAll(type => (int)type));
        var web = new PlatformFilter { group = PlatformGroup.WEBGL };
        Assert.Equal((true, false, false), (web.CheckPlatform(PlatformType.WEB_VK), web.CheckPlatform(PlatformType.WEB_TG), web.CheckPlatform(PlatformType.ANDROID)));
        // With both set, the platform decides: IOS passes though the group is WEBGL, and WEB_VK no
        // longer does.
        var phone = new PlatformFilter { group = PlatformGroup.WEBGL, platform = PlatformType.IOS };
        Assert.Equal((true, false), (phone.CheckPlatform(PlatformType.IOS), phone.CheckPlatform(PlatformType.WEB_VK)));
        Assert.Equal(("WEBGL/Any", "WEBGL/IOS"), (web.ToString(), phone.ToString()));
        Assert.Equal(PlatformType.WEB_OK, CurrentBundle.GetPlatformByName("web_ok"));
        Assert.Equal(CurrentBundle.GetCommonPlatformType(), CurrentBundle.GetPlatformByName("14"));
    }

    [PlayTest]
    [InlineData("!MemoryTag Memory", false)]
    [InlineData("!MemoryTag Broken", true)]
    [InlineData("Default", true)]
    public void Small_values_go_to_the_store_that_the_build_names(string store, bool isDefault)
    {
        Open("NONE", store);
        Assert.Equal(("none", "", 0), (PlayerPrefs.GetString("a", "none"), PlayerPrefs.GetString("a"), PlayerPrefs.GetInt("a")));
        PlayerPrefs.SetInt("a", 7);
        // Preferences shows where the 7 went: it reads 7 if the default store was used, and 0 if
        // MemoryPrefs took the value.
        Assert.Equal((7, isDefault ? 7 : 0), (PlayerPrefs.GetInt("a", 3), Preferences.GetInt("a")));
        PlayerPrefs.DeleteAll();
        Assert.False(PlayerPrefs.HasKey("a"));
    }
}
