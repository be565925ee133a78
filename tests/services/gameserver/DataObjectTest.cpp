/*
 * Checks what DataObject and DataArray promise their callers: strict types, copies by value, JSON
 * that reads back as the same object, and log text of limited size. The objects are built by
 * chained Put calls, and no server or codec takes part.
 */
#include "services/gameserver/DataObject.h"

#include <gtest/gtest.h>

using services::DataArray;
using services::DataObject;
using services::DataTypeError;

TEST(DataObject, AbsentReadsAsNothingAndAnotherTypeFails) {
    const DataObject object = DataObject{}.PutInt("i", 7).PutText("t", "x").PutLong("l", 1L << 40);
    EXPECT_EQ(object.GetInt("i"), 7);
    EXPECT_EQ(object.GetInt("none"), 0);
    EXPECT_EQ(object.GetText("none"), "");
    EXPECT_EQ(object.GetObject("none"), nullptr);
    EXPECT_TRUE(object.GetArray("none").empty());
    // Not even a wider type will do: an int is not read as a long.
    EXPECT_THROW(object.GetLong("i"), DataTypeError);
    EXPECT_THROW(object.GetInt("t"), DataTypeError);
    EXPECT_THROW(object.GetBool("i"), DataTypeError);
    EXPECT_THROW(object.GetObject("i"), DataTypeError);
    EXPECT_THROW(DataArray{}.AddInt(1).GetObject(0), DataTypeError);
    // An array has no absent entries: an index past the end throws, where an unknown key reads as
    // zero.
    EXPECT_THROW(DataArray{}.GetInt(0), DataTypeError);
}

TEST(DataObject, CopiesAreIndependent) {
    DataObject first = DataObject{}.PutInt("a", 1).PutInt("b", 2);
    DataObject second = first;
    second.PutInt("a", 3);
    EXPECT_EQ(first.GetInt("a"), 1);
    EXPECT_EQ(second.ToLogText(), "{a=3, b=2}");
    // The object goes into itself as a copy taken before the change, so the text shows one level
    // and no endless nesting.
    first.PutObject("self", first);
    EXPECT_EQ(first.ToLogText(), "{a=1, b=2, self={a=1, b=2}}");
}

TEST(DataObject, JsonKeepsTypesAndOrder) {
    const DataObject object =
        DataObject{}
            .PutText("z", "ñ\n")
            .PutFloat("f", 0.1f)
            .PutFloat("whole", 3)
            .PutDouble("d", 0.1)
            .PutLong("l", 5)
            .PutBool("b", true)
            .PutTextArray("ids", {"1", "2"})
            .PutIntArray("ints", {1, -2})
            .PutArray("objects",
                      DataArray{}.AddObject(DataObject{}.PutInt("idItem", 4)).AddText("t"));
    EXPECT_EQ(DataObject::FromJson(object.ToJson()), object);
    // A bare whole number is an int and other types carry a mark such as ":long". That is why
    // 3000000000, above the int's 2147483647, is refused below.
    EXPECT_EQ(DataObject::FromJson(R"({"i": 3, "l": {":long": 3}})"),
              DataObject{}.PutInt("i", 3).PutLong("l", 3));
    EXPECT_THROW(DataObject::FromJson("[1]"), std::invalid_argument);
    EXPECT_THROW(DataObject::FromJson("{"), std::invalid_argument);
    EXPECT_THROW(DataObject::FromJson(R"({"i": 3000000000})"), std::invalid_argument);
}

TEST(DataObject, LogTextIsOneBoundedLine) {
    // The line break must not appear as such, and of more than 100000 characters fewer than 5000
    // may remain.
    const auto text = DataObject{}.PutText("t", "a\nb" + std::string(100000, 'x')).ToLogText();
    EXPECT_EQ(text.find('\n'), std::string::npos);
    EXPECT_LT(text.size(), 5000u);
}
