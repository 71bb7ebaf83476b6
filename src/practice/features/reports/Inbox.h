/*
 * Declares what the report list and the published reports share: the answer shapes, the lookup of
 * reports and the making of pages and details.
 */
#pragma once

#include "practice/Feature.h"

namespace korvadia::practice {

constexpr const char* publishableReports[] = {"fight", "fight_for_supporters", "espionage", "support", "power_casted"};
bool isPublishable(const Record& report);

// The fields from hide_att_units on are optional, as unpublished reports come without them.
inline constexpr const char* reportPage =
    "elements_total:int, elements_length:int, reports[](id:int, type:text, status:text=new|read, subject:prose, "
    "timestamp:int, report_class:text, fight_result_dot:text, public_id:text|null, hide_att_units?:bool, "
    "hide_def_units?:bool, hide_resources?:bool, hide_payed_iron?:bool, hide_buildings?:bool, hide_god?:bool)";
// Ends with a comma, so that an answer must append fields of its own.
inline constexpr const char* reportHead =
    "report(type:text, player_id:int, fight_result_dot:text, subject:prose, timestamp:int, report_class:text), "
    "is_publishable:bool, raw_report:object, ";

std::vector<Record*> reportsOf(World& world, Id player);  // the newest first
json::value pageOf(const Visit& visit, const std::vector<Record*>& reports);
Record& ownReport(const Visit& visit);                // the report that the call names
Record detailOf(const Visit& visit, Record& report);  // the head and all contents

}  // namespace korvadia::practice
