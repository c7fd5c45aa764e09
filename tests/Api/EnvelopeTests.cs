/*
 * Pins the JSON form of the envelope APIStruct and of the records it carries. An envelope holds
 * each record as a string of JSON in Structs, and at the same index in StructNames the name of its
 * class, which tells GetStruct what to create. The tests compare exact text in both directions,
 * read envelopes with gaps and broken entries, create the classes listed in StructTypes.All, and
 * remove list elements by key. They call the record classes directly, without a server.
 */
using System.Text;
using System.Text.Json;

namespace Tivane.Tests.Api;

public sealed class EnvelopeTests
{
    /// <summary>The expected JSON is written out by hand, because it must never change: all installed clients and their servers use it.</summary>
    [Theory]
    [MemberData(nameof(Records))]
    public void A_record_is_written_to_JSON_and_read_back_field_by_field(BaseStruct record, string json)
    {
        // A fixed Guid makes the text of the whole envelope predictable. CurrentTime is left unset
        // and is expected as 0.
        var envelope = new APIStruct { Guid = "1" };
        envelope.SetStruct(record);
        Assert.Equal([json], envelope.Structs);
        // Backslashes are doubled before the quotes are escaped. In the other order, the
        // backslashes just added to the quotes would be doubled as well.
        var whole =
            $$"""{"CurrentTime":0,"Guid":"1","StructNames":["{{record.GetType().Name}}"],"Structs":["{{json.Replace("\\", "\\\\").Replace("\"", "\\\"")}}"]}""";
        Assert.Equal(whole, envelope.GetSerialize());

        var back = APIStruct.GetDeserializeAPIStruct(Encoding.UTF8.GetBytes(whole))!.GetStruct(0)!;
        Assert.IsType(record.GetType(), back);
        // Writing the record that was read and comparing the text again checks its fields without
        // listing them. A field that was lost on reading would come back with its default, so only
        // the fields given another value in Records prove anything here.
        var again = new APIStruct();
        again.SetStruct(back);
        Assert.Equal([json], again.Structs);
    }

    /// <summary>
    /// Strings and lists set to null are expected as "" and as an empty list, enums as numbers
    /// (ChangeDecision as 3, Android as 2), and StatusCode as the first field.
    /// </summary>
    public static TheoryData<BaseStruct, string> Records() => new()
    {
        { new EmptyStruct(), """{"StatusCode":0}""" },
        { new UserCardList(), """{"StatusCode":0,"ListData":[]}""" },
        { new ErrorStruct { Message = "Gone \"home\" ★", ErrorCode = null! }, """{"StatusCode":0,"Message":"Gone \"home\" ★","ErrorCode":""}""" },
        {
            new UserDeckStruct
            {
                StatusCode = StatusCode.OK,
                DeckIndex = 2,
                DeckName = "A",
                UserDeckSlotList = { ListData = { new() { SlotIndex = 1, UserCardId = "7" } } },
            },
            """{"StatusCode":200,"DeckIndex":2,"DeckName":"A","LearderSlotIndex":0,"UserDeckSlotList":{"StatusCode":0,"ListData":[{"StatusCode":0,"SlotIndex":1,"UserCardId":"7"}]}}"""
        },
        {
            new UserCardStruct { UserCardId = "5", SkillCategory = SkillCategory.ChangeDecision, IsLocked = true, EventBonusList = null! },
            """{"StatusCode":0,"UserCardId":"5","CardId":"","StageCardId":"","BaseCardId":"","EnhanceCardIds":[],"CharacterId":"","CardName":"","GroupId":"","RarityId":"","DressId":"","Level":0,"MaxLevel":0,"SkillCategory":3,"SkillLevel":0,"CardSkillName":"","CardSkillDescription":"","LeaderSkillName":"","LeaderSkillDescription":"","Attribute":0,"Rock":0,"Pops":0,"Ballade":0,"EnhanceType":0,"DisplayEnhanceType":0,"IsLocked":true,"UnlockScenario":0,"MaxScenario":0,"EventBonusList":{"StatusCode":0,"ListData":[]}}"""
        },
        {
            new UserOptionSettingsStruct(PlatformType.Android) { IsMute = true },
            """{"StatusCode":0,"PlatformType":2,"TextDisplaySpeed":0,"NotesSpeed":0,"HitTestAdjustment":0,"ShouldDoLiveStaging":false,"ShouldDisplayLane":false,"LiveStagingType":0,"IsShowStagingCharacter":false,"IsShowStagingMonitor":false,"IsShowStagingParticle":false,"IsShowStagingCyalume":false,"TextureQuality":0,"IsMute":true,"NotesSound":0,"WasNotifyWhenRecovery":false,"WasNotifyWhenQuest":false,"WasNotifyWhenEvent":false}"""
        },
    };

    [Fact]
    public void Missing_fields_of_a_reply_keep_their_defaults_and_unknown_records_are_skipped()
    {
        // There are six names but five texts. By index: an unknown class, a usable card, a JSON
        // null, broken JSON, a class that is not a record, and a name without a text. All but the
        // card must be read as null.
        var envelope = new APIStruct
        {
            StructNames = ["NobodyStruct", nameof(UserCardStruct), nameof(UserStruct), nameof(UserStruct), "String", nameof(UserStruct)],
            Structs = ["{}", """{"Unknown":[{}],"EnhanceCardIds":null,"CardId":null}""", "null", "[", "\"\""],
        };
        var read = new List<BaseStruct?>();
        // The loop gives one entry for each name, with null for an unusable one, so positions in
        // the result match those in StructNames.
        foreach (var record in envelope) read.Add(record);

        var card = Assert.IsType<UserCardStruct>(read[1]);
        Assert.Equal(new { StatusCode = 0, CardId = "", EnhanceCards = 0 },
            new { StatusCode = (int)card.StatusCode, card.CardId, EnhanceCards = card.EnhanceCardIds.Count });
        Assert.Equal([null, card, null, null, null, null], read);
        // A broken record only costs its own entry, but an envelope that is not JSON at all
        // throws.
        Assert.Throws<JsonException>(() => APIStruct.GetDeserializeAPIStruct("<html>"u8.ToArray()));
        Assert.Null(APIStruct.GetDeserializeAPIStruct("null"));
    }

    [Fact]
    public void Every_record_class_can_be_created_and_serialised()
    {
        foreach (var type in StructTypes.All)
        {
            var envelope = new APIStruct();
            envelope.SetStruct((BaseStruct)Activator.CreateInstance(type)!);
            Assert.IsType(type, envelope.GetStruct(0));
        }
    }

    [Fact]
    public void Elements_of_a_list_are_removed_by_their_key()
    {
        // Key joins the mission type, the rank and the value, as in Combo_S_1. Mission makes a new
        // object at each call, so Remove can only match by key, and it takes out both elements
        // with that key.
        var list = new PlaymusicMissionList { ListData = [Mission(1), Mission(2), Mission(1)] };
        Assert.Equal("Combo_S_1", list[0].Key);
        Assert.False(list.Remove(Mission(3)));
        Assert.True(list.Remove(Mission(1)));
        Assert.Equal("Combo_S_2", Assert.Single(list.ListData).Key);

        static PlaymusicMissionStruct Mission(int value) =>
            new() { MissionType = PlaymusicMissionType.Combo, RankType = RankType.S, NeedValue = value };
    }
}
