namespace Vantor.SDK;

public partial class SpriteAtlasBundleManager
{
    /// <summary>Alternative atlases with the same sprite names and different pictures. One of them is active.</summary>
    public class AtlasOptions
    {
        public string Name = "Atlas Name Here";
        public List<AtlasReference> Atlases = [];

        [Description("releases the old atlas before the new one is loaded: less memory, but pictures may be missing for a moment")]
        public bool ReleaseFirst = true;

        [Stored, StoredAs("defaultSelection"), Description("the number of the atlas at the start, from 0")]
        int _defaultSelectionIndex;

        int _currentSelectionIndex = -100;

        /// <summary>
        /// Selecting another atlas loads it and swaps all pictures. If loading fails, the selection stays but the pictures
        /// revert.
        /// </summary>
        public int SelectedIndex
        {
            get => _currentSelectionIndex;
            set
            {
                if (value == _currentSelectionIndex)
                    return;
                var old = Selected;
                if (ReleaseFirst)
                    Release(old);
                _currentSelectionIndex = value;
                if (Selected is { } next)
                    Instance.ActivateAtlas(next.GetAtlas(), isThere => Finish(isThere, old));
                else
                    Finish(true, old);
            }
        }

        public AtlasReference Selected
        {
            get => Atlases.Get(SelectedIndex);
            set => SelectedIndex = Atlases.FindLastIndex(reference => reference.AtlasName == value.AtlasName);
        }

        public void Init() => _currentSelectionIndex = _defaultSelectionIndex;

        public bool GotAtlas(string name) => Atlases.Exists(reference => reference.IsAtlas(name));

        void Finish(bool isThere, AtlasReference old)
        {
            if (isThere)
            {
                if (!ReleaseFirst)
                    Release(old);
                UpdateCanvases();
                return;
            }
            EngineLog.Warning("Failed to load atlas. Attempting to revert...");
            if (old != null)
                Instance.ActivateAtlas(old.GetAtlas(), static _ => UpdateCanvases());
        }

        static void Release(AtlasReference old) => ExAddressableAssets.Release(old?.Atlas);
    }
}
