/*
 * Keeps the activities in memory by id and mirrors their records in a JSON file in the given
 * folder. addActivity and removeActivity write that file after each change, while loadActivities
 * reads it back and opens the packages whose hash still fits. deleteExpire loads first, so that it
 * also finds stored activities not held yet. cleanupActivities empties only the memory.
 */
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Ostrel.Game;

public partial class ActivitySystem
{
    /// <summary>Holds the activities, and keeps a list of them beside their packages.</summary>
    public class ActivityManager(string folder)
    {
        private const string kConfigName = "activities.json";

        /// <summary>
        /// ActivityMeta has public fields and no properties, so without IncludeFields its records
        /// would be written empty.
        /// </summary>
        private static readonly JsonSerializerOptions format = new() { IncludeFields = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

        private readonly string config_name_ = Path.Combine(folder, kConfigName);
        /// <summary>
        /// Keeps the order of arrival, which is also the order in the file; a replaced activity
        /// keeps its place.
        /// </summary>
        private readonly OrderedDictionary<int, Activity> activities_ = [];

        /// <summary>An older one with that id goes.</summary>
        public void addActivity(Activity activity)
        {
            // Only the open package is let go. Its file is not deleted, since the new one may bear
            // the same name.
            getActivityById(activity.ID)?.Dispose();
            activities_[activity.ID] = activity;
            saveActivities();
        }

        public void removeActivity(int id, bool bDelete)
        {
            if (activities_.Remove(id, out var activity))
            {
                drop(activity, bDelete);
                saveActivities();
            }
        }

        /// <summary>It is over, or the server has another one in its place.</summary>
        public void deleteActivity(int id) => removeActivity(id, true);

        public Activity? getActivityById(int id) => activities_.GetValueOrDefault(id);

        /// <summary>None without a stored list.</summary>
        public List<Activity>? loadHistory()
        {
            if (!File.Exists(config_name_))
            {
                return null;
            }

            loadActivities();
            // A copy, so the caller may remove activities while going through it.
            return [.. activities_.Values];
        }

        /// <summary>What is held already stays as it is. A package that has changed since its download is no longer one.</summary>
        public void loadActivities()
        {
            try
            {
                foreach (var meta in JsonSerializer.Deserialize<ActivityMeta[]>(File.ReadAllBytes(config_name_), format) ?? [])
                {
                    // Of two records with one id the first that verifies wins. The hash is checked
                    // before loadFiles opens anything.
                    if (meta != null && !activities_.ContainsKey(meta.id_) && new Activity(meta, isNoFileName: true) is var activity && activity.verify())
                    {
                        // A failure is only logged there, so an activity can be held without an
                        // open package.
                        activity.loadFiles();
                        activities_.Add(meta.id_, activity);
                    }
                }
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException)
            {
                Logger.LogError($"{config_name_} can't be read: {failure.Message}");
            }
        }

        /// <summary>An empty store has no file.</summary>
        public void saveActivities()
        {
            try
            {
                if (activities_.Count == 0)
                {
                    File.Delete(config_name_);
                }
                else
                {
                    var list = JsonSerializer.Serialize(activities_.Values.Select(static activity => activity.Meta), format);
                    Files.Replace(config_name_, Encoding.ASCII.GetBytes(Regex.Replace(list, "[^ -~]", static letter => $"\\u{(int)letter.Value[0]:X4}")));
                }
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                Logger.LogError($"{config_name_} can't be written: {failure.Message}");
            }
        }

        public void deleteExpire()
        {
            if (!File.Exists(config_name_))
            {
                return;
            }

            loadActivities();
            // The array is needed because the loop removes from activities_. With times 1000 and
            // 5000, an activity goes once its file is older than 4000 ms.
            foreach (var activity in activities_.Values.Where(static activity => activity.isExpire()).ToArray())
            {
                // Not through removeActivity, which would write the list for each one; it is
                // written once at the end.
                activities_.Remove(activity.ID);
                drop(activity, true);
            }

            saveActivities();
        }

        /// <summary>The files stay for the next time.</summary>
        public void cleanupActivities()
        {
            foreach (var activity in activities_.Values)
            {
                activity.Dispose();
            }

            // Don't save after this: with nothing held, saveActivities deletes the stored list.
            activities_.Clear();
        }

        private static void drop(Activity activity, bool deletes)
        {
            if (deletes)
            {
                activity.deleteFiles();
            }

            activity.Dispose();
        }
    }
}
