/*
 * Turns a stored profile, a dictionary of texts, into a loaded player. Run is the coroutine that
 * leads through Preload, Begin, ReadPlayer, ReadComponents and End, and it gives frames back to
 * the engine between them. The order matters: ReadPlayer finds the versions and save moments by
 * which ReadComponents chooses and reads the documents. Failures of components and of the load
 * events are gathered in the errors text, from which End picks the phase Failed or Success. For
 * the current player the texts finally replace the static param, on which the next save builds.
 */
namespace Vantor.SDK;

public partial class Player
{
    /// <summary>
    /// Runs one load, from the profile's texts to the events that start the game. Errors are recorded and the load continues.
    /// </summary>
    sealed class ProfileLoad(Player player, Dictionary<string, string> profile)
    {
        /// <summary>Unreadable data is kept under its key with this prefix.</summary>
        const string unreadable = "unread_";

        /// <summary>The documents that the profile holds of a component.</summary>
        sealed class Stored
        {
            public PlayerStoredBase Component;
            public JsonObject Global, Scene;
            public PlayerStoredBase.SerializationSystem System;

            /// <summary>
            /// False when the documents were written under another system than the component uses
            /// today; they then go through its compatibility methods in both passes.
            /// </summary>
            public bool IsAsNow => System == Component.GetSerializationSystem;
        }

        /// <summary>
        /// Begin sets both. ReadPlayer clears gotProfile again when it resets an old profile, so
        /// later steps treat that player as new.
        /// </summary>
        bool first, gotProfile;
        /// <summary>
        /// These stay null when the profile has no readable "last". ReadComponents hands them to
        /// Moment, the first for global documents and the second for those of the scene.
        /// </summary>
        SaveMoment? saved, savedInScene;
        string errors = "";

        public IEnumerator Run()
        {
            // What the current player did since the last save is stored before it is unloaded.
            // TrySave is used because a failing save must not end this coroutine.
            if (Current.Loaded && Current == Active)
                Current.TrySave(false);
            // The old phase is put back after the preload, so that Unload in Begin runs under the
            // phase the player had before and not under Preload.
            var phase = player.LoadingPhase;
            player.LoadingPhase = LoadPhase.Preload;
            yield return Preload();
            player.LoadingPhase = phase;
            Begin();
            yield return null;

            ReadPlayer();
            ReadComponents();
            yield return null;

            player.LoadingPhase = LoadPhase.Load;
            if (OnLoaded.TryExecute(player, first) is { } loaded)
                errors += $"OnLoaded: \n{loaded}\n";
            yield return null;

            // End comes after OnLoaded so that errors of that event still count when the phase is
            // chosen.
            End();
            yield return null;

            if (OnLoadFinished.TryExecute(player, first) is { } finished)
                errors += " OnLoadFinished: " + finished;
            if (errors.Length > 0)
                EngineLog.Error(errors, player);
            if (player.IsCurrent && !player.Loaded)
                Messages.ShowDialog("load_failed_title".Localize(), null, "load_failed_text".Localize(), "");
            yield return null;

            if (Statistics.isFirstWaveLog)
                foreach (var component in player.Components)
                    component.SelfTest();
            // Handlers of OnLoadFinished can still get the profile from
            // GetCurrentlyLoadingProfile; from here on it returns null.
            loadingParams = null;
            if (first && player.IsCurrent && player.Loaded)
                SaveWarmUp.Begin(player);
        }

        /// <summary>
        /// Handlers run one after another, each awaited before the next starts. They get the
        /// dictionary itself, so entries they change in it are what the load reads. Their failures
        /// are only logged and do not enter the errors text.
        /// </summary>
        IEnumerator Preload()
        {
            if (OnPreload == null)
                yield break;
            var handlers = OnPreload.GetInvocationList();
            Log("found delegates: " + handlers.Length);
            foreach (Func<Player, Dictionary<string, string>, Task> handler in handlers)
            {
                var name = $"{handler.Method.DeclaringType}.{handler.Method.Name}";
                Log($"Preloading delegate run {handler.Method.DeclaringType} {handler.Method.Name}");
                Task task;
                // Only the call is inside the try, because C# allows no yield return in a try
                // block that has a catch. Failures during the waiting are read from the task
                // below.
                try
                {
                    task = handler(player, profile);
                }
                catch (Exception e)
                {
                    EngineLog.Error($"Exception during DynamicInvoke of {name}: {e}");
                    continue;
                }
                if (task == null)
                {
                    Log("Preloading delegate awaiter is null. Continue.");
                    continue;
                }
                // A coroutine cannot await, so the task is polled once a frame. A task that does
                // not complete holds up the whole load.
                while (!task.IsCompleted)
                    yield return null;
                Log("Preloading delegate awaiter complete");
                if (task.IsCanceled)
                    Log("Player loading cancelled");
                else if (task.IsFaulted)
                    foreach (var e in task.Exception.InnerExceptions)
                        EngineLog.Exception(e, player);
                else
                    Log($"Preloading delegate {name} complete");
            }
        }

        void Begin()
        {
            // This must be read before the flag is set in the next line, or no load would count as
            // the first.
            first = !player._wasLoaded;
            player._wasLoaded = true;
            player.Unload();
            player.LoadingPhase = LoadPhase.NotLoaded;
            // With both at the current version, IsVersionChanged is false until ReadPlayer has
            // found the real one.
            player.VersionSaving = player.VersionLoaded = VersionCurrent;
            // The last loaded profile is refilled from this one, so it is copied if both are the same object.
            profile = profile == param ? new(param) : profile ?? [];
            loadingParams = profile;
            // A null profile has become an empty one by now, so both count as a new player.
            gotProfile = profile.Count > 0;
            if (Active != player)
            {
                if (Active != null)
                    Active.SelfDestroy();
                Active = player;
            }
            player.SetEnabled(true);
            player.LoadingPhase = LoadPhase.BeforeLoad;
            if (OnBeforeLoad.TryExecute(player, first) is { } failures)
                errors += "Error while OnBeforeLoad: " + failures;
        }

        void ReadPlayer()
        {
            // The field is set directly because the property would raise OnLevelUp for a level
            // that was merely read. The level comes first, as the reset below compares it.
            player._level = ReadLevel();
            player.VersionLoaded = ReadVersion();
            // A player below the reset level in an older version starts afresh. Setting
            // VersionLoaded to the current version also keeps the converters and OnVersionChanged
            // from running.
            if (player.IsVersionChanged && player.level < player.ProfiledResetLevel)
            {
                profile.Clear();
                gotProfile = false;
                player.level = player.LevelDefault;
                player.VersionLoaded = VersionCurrent;
            }
            player.IsNewProfile = !gotProfile;
            // A filled profile without "sver" is taken as Ver0_Legacy, an empty one as the latest
            // version.
            player.LoadedSerializationVersion =
                (SerializationVersion)Read("sver", (byte)(gotProfile ? SerializationVersion.Ver0_Legacy : LatestSerializationVersion));
            player.sessionNumber = Read("sno", 0);
            // The session is counted once for this player object: a stored 4 becomes 5 at the
            // first load, while a later load takes the stored number as it is.
            if (first && !player.isGameLoad)
            {
                player.isGameLoad = true;
                player.sessionNumber++;
            }
            var totalTime = Read("time", 0L);
            Clocks.totalTimeInGame = totalTime;
            player._IMEI = Read<string>("imei", null);
            player.nickName = Read("nick", "Player ");
            player.avatar = Read("avatar", "default");
            ReadLastSave();
            // Without "days", the count is estimated from the play time, rounded up: 90000 / 86400
            // is about 1.04, which gives 2. CountDay then adds one if the date changed, so it has
            // to follow both this line and ReadLastSave.
            player.DaysPlayed = Read("days", gotProfile ? (int)MathF.Ceiling(totalTime / 86400f) : 0);
            if (gotProfile && player.IsDateChanged)
                player.CountDay();
        }

        /// <summary>An impossible level is replaced by that of an older copy. From the first level on, the player would be paid for each one again.</summary>
        int ReadLevel()
        {
            if (!profile.TryGetValue("lvl", out var text))
                return player.LevelDefault;
            if (IsLevel(text, out var level))
                return level;
            EngineLog.Error($"The profile has the impossible level \"{text}\".");
            // The next save writes a new "lvl", so the bad text is kept under "unread_lvl". A text
            // such as "0" gets here, because IsLevel accepts only numbers from 1 to the highest
            // level.
            profile[unreadable + "lvl"] = text;
            // A later load may be that of another farm.
            foreach (var older in first ? player.CurrentProfileLoader?.ReadOlder("lvl") ?? [] : [])
                if (IsLevel(older, out level))
                    return level;
            return player.LevelDefault;
        }

        void ReadLastSave()
        {
            // These defaults hold when "last" is missing or cannot be read: saved just now, yet
            // with a changed date. A bad date is logged below but does not make the load fail.
            player.LastSave = player.LastSaveInScene = player.LastSaveUpdated = Clocks.DateTimeNow;
            player.IsDateChanged = player.IsDateChangedInScene = true;
            if (string.IsNullOrEmpty(profile.GetValueOrDefault("last")))
                return;
            try
            {
                saved = SaveMoment.Read(profile, "last");
                player.LastSave = saved?.Local ?? player.LastSave;
                player.IsDateChanged = DaysSince(player.LastSave, DateChangeHour) >= 1;
                // Without a record of when this scene was left, the last save stands in for it.
                savedInScene = SaveMoment.Read(profile, SceneLeftKey) ?? saved;
                player.LastSaveInScene = savedInScene?.Local ?? player.LastSave;
                player.IsDateChangedInScene = DaysSince(player.LastSaveInScene, DateChangeHour) >= 1;
                // The record is used up. If it stayed, it would be copied into param and saved
                // again, and a later load would take this old moment for the latest departure.
                SaveMoment.Remove(profile, SceneLeftKey);
            }
            catch (Exception e)
            {
                EngineLog.Error("Date Parse Error! " + e);
            }
        }

        GameVersion ReadVersion()
        {
            // A new profile has nothing to convert, so it counts as current. A filled one without
            // "ver" counts as 1.0, and so does one whose text cannot be parsed.
            if (!gotProfile)
                return VersionCurrent;
            if (!profile.TryGetValue("ver", out var text))
                return new GameVersion(1, 0);
            try
            {
                var version = new GameVersion(text);
                return version.IsDefined() ? version : VersionCurrent;
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                EngineLog.Warning($"The profile was saved by no known version: \"{text}\"");
                return new GameVersion(1, 0);
            }
        }

        void ReadComponents()
        {
            var stored = FindStored();
            var isMainScene = PlayerSceneManager.IsMainScene();
            Moment.ReadFrom(saved);
            player.LoadingPhase = LoadPhase.BeforeDeserialize;
            if (player.IsVersionChanged && SerializationConverter != null)
                foreach (var one in stored)
                    Guard("SerializationConverter", one, static (one, _) =>
                        SerializationConverter(one.Component, ref one.Global, ref one.Scene, one.System));
            // All components finish this pass before the first one is deserialized in the next, so
            // a component may prepare here what others need when they read their data.
            foreach (var one in stored)
                Guard("BeforeDeserialize", one, (one, component) =>
                {
                    if (legacyParser != null && player.IsVersionChanged)
                        one.Global = legacyParser(component, one.Global);
                    if (!one.IsAsNow)
                    {
                        component.BeforeDeserializeCompatibility(one.Global, one.Scene, isMainScene, one.System);
                        return;
                    }
                    if (one.System == PlayerStoredBase.SerializationSystem.MultiScene)
                        component.BeforeDeserializeScene(one.Scene);
                    component.BeforeDeserialize(one.Global);
                });
            player.LoadingPhase = LoadPhase.Deserialize;
            foreach (var one in stored)
                Guard("Deserialize", one, (one, component) =>
                {
                    if (!one.IsAsNow)
                    {
                        Log($"Component {component.GetNameFull()} is loaded in compatibility with {one.System}");
                        component.DeserializeCompatibility(one.Global, one.Scene, isMainScene, one.System);
                        return;
                    }
                    if (one.System == PlayerStoredBase.SerializationSystem.MultiScene)
                    {
                        // The scene may have been left before the last save, so its document is
                        // read against its own moment. The global document needs the other one
                        // again.
                        Moment.ReadFrom(savedInScene);
                        component.DeserializeScene(one.Scene);
                        Moment.ReadFrom(saved);
                    }
                    component.Deserialize(one.Global);
                });
            // The param dictionary is static and shared, so a player that is not the current one
            // must not replace its contents.
            if (!player.IsCurrent)
                return;
            // Saves start from this data, so entries that this version does not write are kept.
            param.Clear();
            foreach (var (key, text) in profile)
                param[key] = text;
        }

        Stored[] FindStored()
        {
            var sceneKey = SceneData.GetKey();
            TryParse(profile.GetValueOrDefault("smeta"), out var systems);
            var stored = new Stored[player.Components.Count];
            for (var i = stored.Length - 1; i >= 0; i--)
            {
                var component = player.Components[i];
                var key = component.GetNameShort();
                // A component "barn" in a scene with the key "hill" has the documents "barn" and
                // "barn_hill". SystemOf needs both the component and the scene document, so it is
                // called after they are set.
                var one = stored[i] = new Stored { Component = component, Global = ReadDocument(key), Scene = ReadDocument($"{key}_{sceneKey}") };
                one.System = SystemOf(one, systems);
            }
            return stored;
        }

        /// <summary>A wrong system would hide a component's documents, and the next save would overwrite them.</summary>
        PlayerStoredBase.SerializationSystem SystemOf(Stored one, JsonObject systems)
        {
            var own = one.Component.GetSerializationSystem;
            var isForScenes = own == PlayerStoredBase.SerializationSystem.MultiScene;
            // Only that system writes a document for a scene, whatever the numbers in the profile say.
            if (isForScenes && one.Scene != null)
                return own;
            // Here no document for the scene was found. Ver0 counts as LegacySingleScene for any
            // component, Ver1 only for those that are MultiScene now. Otherwise the number in
            // "smeta" decides, and a missing or undefined one gives the component's own system.
            if (player.LoadedSerializationVersion == SerializationVersion.Ver0_Legacy
                || (player.LoadedSerializationVersion == SerializationVersion.Ver1_AddedSceneJson && gotProfile && isForScenes))
                return PlayerStoredBase.SerializationSystem.LegacySingleScene;
            var stored = systems.Get(one.Component.GetNameShort(), own);
            return Enum.IsDefined(stored) ? stored : own;
        }

        JsonObject ReadDocument(string key)
        {
            var text = profile.GetValueOrDefault(key);
            // Blank text is no error, since Record writes an empty text when a component has no
            // document.
            if (TryParse(text, out var document) || string.IsNullOrWhiteSpace(text))
                return document;
            // The player's data is not logged, because the server may ask for the log.
            EngineLog.Error($"Error deserialize {key} ({text.Length} characters, which stay in the profile)");
            // The next save may write over the key itself. This copy reaches param with the other
            // entries and so survives, while the component is given null.
            profile[unreadable + key] = text;
            return null;
        }

        /// <summary>
        /// The type follows from the fallback, so 0L reads a long and 0 an int; changing such a
        /// literal changes how the text is converted.
        /// </summary>
        T Read<T>(string key, T otherwise) => profile.TryGetValue(key, out var text) ? ExSystemObject.Cast(text, otherwise) : otherwise;

        void End()
        {
            player.LoadingPhase = LoadPhase.AfterLoad;
            if (OnAfterLoaded.TryExecute(player, first) is { } failures)
                errors += $"OnAfterLoaded: \n{failures}\n";
            // The phase depends on the errors gathered so far. MayStore lets only a loaded player
            // save, so a failed load leaves the stored profile as it was.
            player.LoadingPhase = errors.Length > 0 ? LoadPhase.Failed : LoadPhase.Success;
            if (player.IsVersionChanged && first && OnVersionChanged.TryExecute(player, player.VersionLoaded) is { } changeFailures)
                errors += " OnVersionChanged: " + changeFailures;
            player.LastLoadError = errors;
        }

        /// <summary>
        /// One failing component does not keep the others from being read, but its entry in the
        /// errors text makes End choose Failed.
        /// </summary>
        void Guard(string place, Stored one, Action<Stored, PlayerStoredBase> pass)
        {
            try
            {
                pass(one, one.Component);
            }
            catch (Exception e)
            {
                errors += $"{place} error for component {one.Component.GetNameFull()}: {e.Message}\n{e.StackTrace}\n";
            }
        }
    }
}
